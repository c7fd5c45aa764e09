using ZXing;
using ZXing.Common;
using ZXing.Multi.QrCode;
using ZXing.QrCode;

namespace Tivane;

/// <summary>Creates and reads QR codes.</summary>
public static class QRCodeHelper
{
    public static Texture CreateQRCode(string text, int width, int height) => new(width, height, pixels: Write(text, width, height));

    /// <summary>Returns the pixels of a QR code: four bytes (RGBA) for each, rows from top to bottom.</summary>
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

    /// <summary>Searches a picture for a QR code and returns its text. This takes up to 0.1 seconds, so it should run in a background job.</summary>
    /// <returns>Null if the picture contains no QR code.</returns>
    public static string? Read(DevicePicture picture)
    {
        var source = new RGBLuminanceSource(picture.Pixels, picture.Width, picture.Height, RGBLuminanceSource.BitmapFormat.RGBA32);
        var image = new BinaryBitmap(new HybridBinarizer(source));
        // The first reader fails on about one in 200 codes, in which the data happens to look like a fourth corner mark. The second one is slower,
        // but can read them.
        return (new ZXing.QrCode.QRCodeReader().decode(image) ?? new QRCodeMultiReader().decodeMultiple(image)?.FirstOrDefault())?.Text;
    }
}
