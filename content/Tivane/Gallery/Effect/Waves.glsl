// Shows an image as if it were under water: it is distorted by moving waves.
uniform float time;

vec4 paint()
{
    vec2 at = uv + vec2(sin(uv.y * 26.0 + time * 2.6) * 0.008, cos(uv.x * 22.0 + time * 2.0) * 0.009);
    vec4 seen = texture(picture, at);
    float glint = pow(0.5 + 0.5 * sin(uv.x * 40.0 + 3.0 * sin(uv.y * 24.0 + time * 1.4)), 9.0);
    return vec4(seen.rgb * vec3(0.96, 0.97, 1.0) + vec3(0.05, 0.12, 0.15) * glint * seen.a, seen.a) * color;
}
