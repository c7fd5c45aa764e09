// Adds the image to what lies behind it, so that it looks like light and never darkens anything.
vec4 paint() { return vec4((texture(picture, uv) * color).rgb, 0.0); }
