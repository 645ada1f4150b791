using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Places a button beside the board that offers a power for a clip. Only the template Samples/EventPanel has one. In an
/// upright window it stands nearer to the edge if the level has more powers.
/// </summary>
public sealed class VideoPowerPlace : Component
{
    /// <summary>Seconds until the level has surely been read. Its powers decide about the place.</summary>
    private const float Delay = 1;

    protected override void OnEnable()
    {
        OrientationDetector.OnOrientationChanged += Apply;
        CallLater(nameof(ApplyCurrentOrientation), Delay);
    }

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= Apply;

    public void ApplyCurrentOrientation() => Apply(OrientationDetector.Instance.CurrentOrientation);

    private void Apply(Orientation orientation)
    {
        var isWide = orientation == Orientation.Landscape;
        Object.AnchoredPosition = isWide ? WidePlace : UprightPlace;
    }

    private static Vector2 WidePlace
    {
        get
        {
            const float x = 10,
                y = -475,
                yOnExtraTallScreen = -447;
            return new Vector2(x, ScreenShape.Instance.IsExtraTall ? yOnExtraTallScreen : y);
        }
    }

    private static Vector2 UprightPlace
    {
        get
        {
            const float x = -210,
                xWithMorePowers = -110,
                y = 15;
            var board = Board.Instance;
            var hasMorePowers = board != null && (board.Boss.IsInLevel || board.Trays.AreGoal);
            return new Vector2(hasMorePowers ? xWithMorePowers : x, y);
        }
    }
}
