using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Knows on which day the player has begun.</summary>
public sealed partial class UserProfile
{
    internal const string PlayingDayElement = "PlayingDay";

    private static DateTime? firstPlayingDay;

    /// <summary>The first day of play, in UTC.</summary>
    public static DateTime FirstPlayingDay => firstPlayingDay ?? Clock.Utc;

    public void SetFirstPlayingDay(string time)
    {
        firstPlayingDay = DateText.Read(time);
        if (UserDocument?.Root is not { } root)
            return;
        Require(root, PlayingDayElement).SetAttributeValue("value", time);
        SaveUserFile();
    }

    /// <summary>Days since the first one, a begun day counted whole.</summary>
    public int GetPlayingDay() => (int)Math.Ceiling((Clock.Utc - FirstPlayingDay).TotalDays);

    /// <summary>Nothing in this edition calls it.</summary>
    public void RaiseMaxSessionCount(int currentSession)
    {
        const string mostKey = "MaxSessionCount";
        if (currentSession > Settings.GetInt(mostKey))
            Settings.SetInt(mostKey, currentSession);
    }

    private void LoadPlayingDay()
    {
        const string isSetKey = "IsPlayingDaySet";
        var firstDay = UserDocument?.Root?.Element(PlayingDayElement)?.Attribute("value")?.Value;
        var hasFirstDay = DateText.Read(firstDay) != DateTime.MinValue;
        // Players who have lost their settings keep the first day that stands in their file.
        if (Settings.GetInt(isSetKey) == 0 && !hasFirstDay)
        {
            firstDay = DateText.Write(Clock.Utc);
            SetFirstPlayingDay(firstDay);
        }

        Settings.SetInt(isSetKey, 1);
        firstPlayingDay = DateText.Read(firstDay);
    }
}
