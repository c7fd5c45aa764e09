// The look "evening" of stories: a low sun from the left, with warm light and violet shadows.
vec4 paint()
{
    vec3 seen = texture(picture, uv).rgb;
    vec3 light = mix(vec3(1.10, 0.90, 0.72), vec3(0.94, 0.74, 0.82), uv.x * 0.7 + uv.y * 0.3);
    return vec4(seen * light + vec3(0.10, 0.04, 0.05) * (1.0 - seen), 1.0) * color;
}
