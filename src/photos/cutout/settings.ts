/** What the cut-out model is made of, and where it comes from: deployment settings, all of them. */
export const CUTOUT_MODEL_SETTINGS = {
  /** Folder of the pinned runtime; its files only run if their checksums match. */
  runtime:
    import.meta.env.VITE_CUTOUT_RUNTIME_URL ||
    'https://cdn.jsdelivr.net/npm/onnxruntime-web@1.31.1/dist',
  runtimeFiles: {
    'ort.wasm.bundle.min.mjs':
      'sha384-6BIdAwCg9wGA2hDYLN3zCVAyr+OTK4s2qFUOqXyyOMHOmbTE+W9CyVIpApOKhHN8',
    'ort-wasm-simd-threaded.wasm':
      'sha384-bQJgW/bZhNOlc9KU45Zu0dyd0EFfNpkOZjfHyH/90dkZQSBBGkFTsAJaabSyYA4Z',
  },
  hub: import.meta.env.VITE_MODEL_HUB_URL || 'https://huggingface.co',
  /** The licence of this one forbids commercial use. */
  model: import.meta.env.VITE_CUTOUT_MODEL || 'briaai/RMBG-1.4',
  modelFile: 'onnx/model_quantized.onnx',
  /** What pictures the model expects: squares with this side, colours from -0.5 to 0.5. */
  side: 1024,
  rescale: 1 / 255,
  mean: 0.5,
  deviation: 1,
} as const;
