// Tints the bright parts of an image in rainbow colours that move over it.
uniform float time;

vec4 paint()
{
    vec4 seen = texture(picture, uv);
    float light = dot(seen.rgb, vec3(0.3, 0.59, 0.11));
    vec3 rainbow = 0.62 + 0.38 * cos(6.2832 * (uv.x * 4.0 + uv.y * 3.0 - time * 0.4 + vec3(0.0, 0.33, 0.67)));
    return vec4(mix(seen.rgb, rainbow * (0.35 + light) * seen.a, 0.62), seen.a) * color;
}
