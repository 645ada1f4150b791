using System.Globalization;

namespace Pelloria.Engine;

/// <summary>
/// The time that events and offers go by. While the game runs, setting the device's date does not move it; from one
/// start to the next it never goes back, or a player could live a good day again and again. A device that is more than
/// two days behind is believed: it was ahead before and has been set right.
/// </summary>
internal sealed class TrustedClock : StageService
{
    private const string LastKey = "TrustedTime";
    private const double NoteEvery = 60;

    private static readonly TimeSpan MostBehind = TimeSpan.FromDays(2);

    private TimeSpan ahead;
    private double notedAt;

    internal DateTime UtcNow => Stage.DeviceClock.TrustedUtcNow + ahead;

    protected internal override void OnAttach()
    {
        if (
            !DateTime.TryParseExact(
                Settings.GetText(LastKey),
                "O",
                CultureInfo.InvariantCulture,
                DateTimeStyles.RoundtripKind,
                out var last
            )
        )
            return;
        var behind = last - Stage.DeviceClock.TrustedUtcNow;
        if (behind > TimeSpan.Zero && behind <= MostBehind)
            ahead = behind;
    }

    protected internal override void OnLayout()
    {
        if (Stage.RealTime >= notedAt + NoteEvery)
            Note();
    }

    protected internal override void OnPause(bool paused) => Note();

    protected internal override void OnEnd()
    {
        Note();
        Settings.Save();
    }

    private void Note()
    {
        notedAt = Stage.RealTime;
        Settings.SetText(LastKey, UtcNow.ToString("O", CultureInfo.InvariantCulture));
    }
}
