using System.Globalization;

namespace Pelloria.Engine;

/// <summary>
/// The time by which most events and sales end. Players may set their device's date to make them last longer. While the
/// game runs, that does not move this clock, and from one start of the game to the next it never goes back. Only a
/// device that is far behind is believed: its date was wrong before, and has been set right.
/// </summary>
internal sealed class TrustedClock : StageService
{
    /// <summary>The setting that keeps the time from one start to the next.</summary>
    private const string LastKey = "TrustedTime";

    /// <summary>Seconds. A game that crashes loses no more of the time than that.</summary>
    private const double SaveInterval = 60;

    /// <summary>A device that was set back farther than this is believed.</summary>
    private static readonly TimeSpan MaxSetBack = TimeSpan.FromDays(2);

    /// <summary>How far this clock is ahead of the device's, which has been set back since the last start.</summary>
    private TimeSpan ahead;

    /// <summary>The stage's real time when the time was noted last.</summary>
    private double savedAt;

    /// <summary>
    /// The device's trusted time can't be changed while the game runs, but begins with whatever date the device has at
    /// the start. If that was set back before, this clock stays <see cref="ahead"/>.
    /// </summary>
    internal DateTime UtcNow => Stage.DeviceClock.TrustedUtcNow + ahead;

    protected internal override void OnAttach()
    {
        if (ReadLast() is not { } last)
            return;
        var setBackBy = last - Stage.DeviceClock.TrustedUtcNow;
        if (setBackBy > TimeSpan.Zero && setBackBy <= MaxSetBack)
            ahead = setBackBy;
    }

    /// <returns>The time that was noted last; none at the first start.</returns>
    private static DateTime? ReadLast()
    {
        var isThere = DateTime.TryParseExact(
            Settings.GetText(LastKey),
            "O",
            CultureInfo.InvariantCulture,
            DateTimeStyles.RoundtripKind,
            out var last
        );
        return isThere ? last : null;
    }

    /// <summary>Services have this turn in every frame, whether or not anything is laid out.</summary>
    protected internal override void OnLayout()
    {
        if (Stage.RealTime >= savedAt + SaveInterval)
            SaveTime();
    }

    protected internal override void OnPause(bool paused) => SaveTime();

    protected internal override void OnEnd()
    {
        SaveTime();
        Settings.Save();
    }

    private void SaveTime()
    {
        savedAt = Stage.RealTime;
        Settings.SetText(LastKey, UtcNow.ToString("O", CultureInfo.InvariantCulture));
    }
}
