// What the rarest cards shine with: the picture in all colours, whatever it was painted with.
vec4 paint() {
    vec4 shown = texture(picture, uv) * color;
    vec3 hue = 0.78 + 0.22 * cos(6.2832 * (24.0 * (uv.x + uv.y) + vec3(0.0, 0.33, 0.67)));
    return vec4(hue * shown.a, shown.a);
}
