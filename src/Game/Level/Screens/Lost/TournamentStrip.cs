using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The levels of the tournament over five levels in a row: won ones with a tick, the present one, and those still to come.</summary>
public static class TournamentStrip
{
    private static readonly Color Hard = Color.Parse("#8323c3"), Won = Color.Parse("#834000"), Present = Color.Parse("#396700"), ToCome = Color.Parse("#5f5f5f");

    /// <param name="levels">Holds "level-1" and so on, each with "enable", "checkMark" and "txt-level".</param>
    public static void Show(SceneObject levels)
    {
        var present = UserProfile.Theme_LastUnlokedLevel;
        foreach (var mark in levels.Children)
        {
            if (!mark.Name.StartsWith("level-", StringComparison.Ordinal) || mark.Name[6..].TryParseInt(0) is not (> 0 and var level)) continue;
            var isHard = TournamentManager.Instance.HardLevels.Contains(level);
            mark.ShowPart("enable", level <= present);
            mark.ShowPart("checkMark", level < present);
            if (level <= present && mark.Find("enable") is { } picture)
                picture.Require<ImageView>().Sprite = isHard ? "badge-purple" : level < present ? "badge-orange" : "badge-green";
            if (mark.Find("txt-level") is { } number)
                number.Require<TextView>().OutlineColor = level > present ? ToCome : isHard ? Hard : level < present ? Won : Present;
        }
    }
}
