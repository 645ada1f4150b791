using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Tells the player that a letter has come, such as the one that confirms the address of a new account. On this machine
/// such letters come into the game, not into a mail program. The notice slides in from above and leaves by itself; a
/// tap opens the letter.
/// </summary>
public sealed class LetterNotice : Component
{
    /// <summary>Names of movements in the template.</summary>
    private const string Arrival = "in",
        Departure = "out";

    /// <summary>Seconds from the arrival until the notice leaves, and from then until it is removed.</summary>
    private const float ShownTime = 8,
        LeavingTime = 0.4f;

    private Letter letter = null!;

    /// <summary>Since the notice has appeared.</summary>
    private float time;

    internal static void Show(Letter letter)
    {
        var notice = ServicePlane.Spawn("LetterNotice").GetOrAdd<LetterNotice>();
        notice.letter = letter;
        notice.Object.SetActive(true);
        Tween.RestartAll(notice.Object, Arrival);
    }

    protected override void OnFrame()
    {
        var wasShown = time < ShownTime;
        time += Clock.RealStepTime;
        if (wasShown && time >= ShownTime)
            Tween.RestartAll(Object, Departure);
        if (time >= ShownTime + LeavingTime)
            Destroy(Object);
    }

    public void OnOpen()
    {
        Destroy(Object);
        LetterWindow.Open(letter);
    }
}
