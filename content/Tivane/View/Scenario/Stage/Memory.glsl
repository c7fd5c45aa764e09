// The look "memory" of stories: faded like an old photograph, with bright edges.
vec4 paint()
{
    vec3 seen = texture(picture, uv).rgb;
    vec3 faded = mix(vec3(dot(seen, vec3(0.3, 0.59, 0.11))), seen, 0.25) * vec3(0.94, 0.86, 0.74) + vec3(0.08, 0.06, 0.04);
    vec2 away = uv - 0.5;
    return vec4(mix(faded, vec3(1.0, 0.96, 0.88), smoothstep(0.14, 0.5, dot(away, away)) * 0.9), 1.0) * color;
}
