// Blurs a small image: each pixel is the average of the 7 by 7 pixels around it, in which near pixels have more weight.
uniform vec2 pixel = vec2(0.003125, 0.0041667);

vec4 paint()
{
    vec4 sum = vec4(0.0);
    float weights = 0.0;
    for (int y = -3; y <= 3; y++)
        for (int x = -3; x <= 3; x++)
        {
            float weight = exp(-float(x * x + y * y) * 0.16);
            sum += texture(picture, uv + vec2(x, y) * 1.5 * pixel) * weight;
            weights += weight;
        }
    return sum / weights;
}
