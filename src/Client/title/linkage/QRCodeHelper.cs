using ZXing;
using ZXing.Common;
using ZXing.Multi.QrCode;
using ZXing.QrCode;

namespace Tivane;

/// <summary>Draws and finds square codes.</summary>
public static class QRCodeHelper
{
    public static Texture CreateQRCode(string text, int width, int height) => new(width, height, pixels: Write(text, width, height));

    /// <summary>Four bytes a pixel, rows from the top.</summary>
    public static byte[] Write(string text, int width, int height)
    {
        var code = new QRCodeWriter().encode(text, BarcodeFormat.QR_CODE, width, height);
        var pixels = new byte[width * height * 4];
        for (var i = 0; i < width * height; i++)
        {
            var value = (byte)(code[i % width, i / width] ? 0 : 255);
            (pixels[i * 4], pixels[i * 4 + 1], pixels[i * 4 + 2], pixels[i * 4 + 3]) = (value, value, value, 255);
        }
        return pixels;
    }

    /// <summary>Looks through the whole picture, which takes up to a tenth of a second: a job for beside the frames.</summary>
    /// <returns>None when there is no code in it.</returns>
    public static string? Read(DevicePicture picture)
    {
        var source = new RGBLuminanceSource(picture.Pixels, picture.Width, picture.Height, RGBLuminanceSource.BitmapFormat.RGBA32);
        var image = new BinaryBitmap(new HybridBinarizer(source));
        // One code in two hundred holds something like a fourth corner, on which the simple search always fails.
        return (new ZXing.QrCode.QRCodeReader().decode(image) ?? new QRCodeMultiReader().decodeMultiple(image)?.FirstOrDefault())?.Text;
    }
}
