// The look "dream" of stories: pale colours, slightly blurred, with white edges.
vec4 paint()
{
    vec3 seen = texture(picture, uv).rgb;
    vec3 around = texture(picture, uv + vec2(0.0022, 0.0014)).rgb + texture(picture, uv + vec2(-0.0018, 0.0036)).rgb + texture(picture, uv + vec2(-0.0006, -0.0040)).rgb;
    vec3 soft = mix(seen, around / 3.0, 0.6);
    vec2 away = uv - 0.5;
    vec3 pale = 1.0 - (1.0 - soft) * vec3(0.74, 0.80, 0.66);
    return vec4(mix(pale, vec3(0.98, 0.94, 1.0), smoothstep(0.1, 0.5, dot(away, away)) * 0.8), 1.0) * color;
}
