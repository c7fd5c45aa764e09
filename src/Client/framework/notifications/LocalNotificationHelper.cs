using System.Globalization;

namespace Tivane;

public static class LocalNotificationHelper
{
    /// <summary>Returns the number of an enum value as text.</summary>
    public static string KeyToValueString<T>(T key) where T : struct, Enum =>
        Convert.ToInt32(key, CultureInfo.InvariantCulture).ToString(CultureInfo.InvariantCulture);
}
