using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Moves what stands beside the board, or hangs on it, when the board has another place.</summary>
internal static class BoardCompanions
{
    /// <summary>Places the boss's health bar, and lets the glitter on the cells begin anew.</summary>
    internal static void Place(bool isLandscape, Board board)
    {
        var panel = LevelScreen.Instance == null ? null : LevelScreen.Instance.TopPanel;
        var healthBar = panel == null ? null : panel.Find(BossOnScreen.HealthBar);
        if (healthBar != null)
            BossOnScreen.PlaceHealthBar(healthBar, isLandscape);
        // While the board still slides in, the glitter moves with it.
        if (board.HavePiecesAppeared)
            board.PositiveAreas.RestartGlitters();
    }

    /// <summary>
    /// Makes the girl invisible where the board would touch her. Whether she is in the level at all is not decided
    /// here.
    /// </summary>
    internal static void SetGirlVisible(bool isVisible)
    {
        var girl = LevelScreen.Instance == null ? null : LevelScreen.Instance.Girl;
        if (girl != null)
            girl.GetOrAdd<GroupAlpha>().Alpha = isVisible ? 1 : 0;
    }
}
