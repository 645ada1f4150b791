using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Hides the colours that hurt the boss until he has come, for other editions of the game. Here both come together.
/// </summary>
internal static class BossArrival
{
    /// <summary>Seconds in which he comes.</summary>
    internal const float Time = 1;

    internal static IEnumerator<Wait> HideColours(LevelScreen screen)
    {
        if (!IsBossShown(screen))
            yield break;
        screen.BossObjectiveContainer.SetShown(false);
        yield return Wait.Seconds(Time);
        // The player may have left the level meanwhile.
        screen.BossObjectiveContainer.SetShown(IsBossShown(screen));
    }

    private static bool IsBossShown(LevelScreen screen) =>
        screen.BossCharacter != null && screen.BossCharacter.ActiveInTree;
}
