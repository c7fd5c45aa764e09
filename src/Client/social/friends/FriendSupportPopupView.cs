using System.Collections;

namespace Tivane;

/// <summary>How often friends have asked for the player's idols, and what this has brought him.</summary>
public sealed class FriendSupportPopupView : TivaneViewBase
{
    public sealed class Context : TivaneViewContext
    {
        public int SupportCount;
        public int GetFrinedPoint;

        public override IEnumerator FillSample()
        {
            (SupportCount, GetFrinedPoint) = (3, 30);
            yield break;
        }
    }
}
