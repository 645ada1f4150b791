using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>In a wide window it stands below the middle of the board, wherever that has found room between the panels.</summary>
public sealed class BelowBoard : Component
{
    protected override void OnEnable() => Follow();

    protected override void OnFrame() => Follow();

    private void Follow()
    {
        var board = GamePlayUI.instance == null ? null : GamePlayUI.instance!.GamePlayRootPanel;
        if (OrientationDetector.IsWide && board != null) Object.Position = Object.Position with { X = board!.Position.X };
    }
}
