{ "program": "bloom", "passes": 6, "properties": { "_MainTex": "", "_Bloom": "", "_Parameter": [0, 0, 0, 0], "_Intensity": 0, "_LuminanceThreshold": 0 } }
