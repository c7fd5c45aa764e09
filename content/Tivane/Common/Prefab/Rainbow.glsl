// Draws the shape of an image in all colours of the rainbow, whatever its own colours are. Used for enhanced UR cards, the rarest ones.
vec4 paint() {
    vec4 shown = texture(picture, uv) * color;
    vec3 hue = 0.78 + 0.22 * cos(6.2832 * (24.0 * (uv.x + uv.y) + vec3(0.0, 0.33, 0.67)));
    return vec4(hue * shown.a, shown.a);
}
