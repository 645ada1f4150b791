using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Knows since which day the player has been playing. The player's file keeps that day.</summary>
public static class PlayingDays
{
    /// <summary>The element of the player's file with the first day.</summary>
    internal const string Element = "PlayingDay";

    /// <summary>Settings key: 1 once the first day is known. Kept for other editions of the game.</summary>
    private const string IsSetKey = "IsPlayingDaySet";

    private static DateTime? first;

    /// <summary>The first day of play, in UTC. Until <see cref="Load"/> has read it, that is today.</summary>
    public static DateTime First => first ?? Clock.UtcNow;

    /// <summary>Days since the first one, a begun day counted whole.</summary>
    public static int Count => (int)Math.Ceiling((Clock.UtcNow - First).TotalDays);

    /// <param name="time">As <see cref="DateText"/> writes it.</param>
    public static void SetFirst(string time)
    {
        first = DateText.Read(time);
        var file = UserProfile.Instance.Files.User;
        if (file.Root is null)
            return;
        file.Require(Element).SetAttributeValue("value", time);
        file.Save();
    }

    /// <summary>Reads the first day from the file of whoever plays now. For a new player it is today.</summary>
    internal static void Load()
    {
        var stored = UserProfile.Instance.Files.User.Root?.Element(Element)?.Attribute("value")?.Value;
        var day = DateText.Read(stored);
        var isStored = day != DateTime.MinValue;
        if (isStored)
            first = day;
        else
            SetFirst(DateText.Write(Clock.UtcNow));
        Settings.SetInt(IsSetKey, 1);
    }
}
