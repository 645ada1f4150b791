using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Knows on which day the player has begun, and by which clock events end.</summary>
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
        var known = UserDocument?.Root?.Element(PlayingDayElement)?.Attribute("value")?.Value;
        // Players who have lost their settings keep the first day that stands in their file.
        if (Settings.GetInt(isSetKey) == 0 && DateText.Read(known) == DateTime.MinValue)
            SetFirstPlayingDay(known = DateText.Write(Clock.Utc));
        Settings.SetInt(isSetKey, 1);
        firstPlayingDay = DateText.Read(known);
    }

    // ---- Events ----

    /// <summary>Now, by a clock that the player cannot set.</summary>
    public DateTime GetCurrentTime() => CloudSession.UsesTrustedClock ? Clock.TrustedUtc : CloudSession.GetUtcNow();

    /// <summary>The end of an event by the clock of <see cref="GetCurrentTime"/>.</summary>
    /// <param name="serverTime">The end by the device's clock.</param>
    /// <param name="storedTimeKey">Settings key of the end by the trusted clock.</param>
    public DateTime GetEventCompletionTime(string serverTime, string storedTimeKey) =>
        DateText.Read(
            CloudSession.UsesTrustedClock
                ? Settings.GetText(storedTimeKey, DateText.Write(CloudSession.GetUtcNow()))
                : serverTime
        );
}
