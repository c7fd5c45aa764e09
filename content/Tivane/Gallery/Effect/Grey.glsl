// Shows an image in shades of violet grey instead of its colours, like an old photograph or something that is locked.
vec4 paint()
{
    vec4 seen = texture(picture, uv);
    float light = dot(seen.rgb, vec3(0.3, 0.59, 0.11));
    return vec4(mix(vec3(0.16, 0.11, 0.26) * seen.a, vec3(0.97, 0.95, 1.0) * seen.a, light / max(seen.a, 0.001)), seen.a) * color;
}
