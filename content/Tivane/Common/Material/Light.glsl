// Adds light to what lies behind and covers nothing.
vec4 paint() { return vec4((texture(picture, uv) * color).rgb, 0.0); }
