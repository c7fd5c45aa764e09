// Makes a card look like glittering foil. The colours and stars change when lean (the angle of the card) changes. Only adds light to the card below.
uniform vec2 lean;

float star(vec2 at)
{
    vec2 cell = floor(at);
    float chance = fract(sin(dot(cell, vec2(12.9898, 78.233))) * 43758.5453);
    vec2 from = abs(fract(at) - 0.5);
    float shape = clamp(1.0 - 14.0 * from.x * from.y * 4.0 - 2.2 * (from.x + from.y), 0.0, 1.0);
    return shape * pow(0.5 + 0.5 * sin(6.2832 * (chance + lean.x * 2.5 + lean.y * 2.0)), 6.0);
}

vec4 paint()
{
    float across = uv.x + uv.y * 0.6 + lean.x * 1.6 + lean.y;
    vec3 rainbow = 0.5 + 0.5 * cos(6.2832 * (across * 1.5 + vec3(0.0, 0.33, 0.67)));
    float sheen = pow(0.5 + 0.5 * cos(6.2832 * (across - 0.4)), 9.0);
    vec3 light = rainbow * (0.04 + 0.17 * sheen) + vec3(1.0, 0.97, 0.9) * star(uv * vec2(14.0, 21.0)) * (0.35 + 0.65 * sheen);
    return vec4(light * color.a, 0.0);
}
