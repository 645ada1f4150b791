using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>In a wide window, keeps its object below the middle of the board, which the panels push aside.</summary>
public sealed class BelowBoard : Component
{
    protected override void OnEnable() => Follow();

    protected override void OnFrame() => Follow();

    private void Follow()
    {
        var board = GamePlayUI.instance == null ? null : GamePlayUI.instance!.GamePlayRootPanel;
        if (OrientationDetector.IsLandscape && board != null) Object.Position = Object.Position with { X = board!.Position.X };
    }
}
