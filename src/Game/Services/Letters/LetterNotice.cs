using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Slides in from above when a letter comes, and leaves by itself.</summary>
public sealed class LetterNotice : Component
{
    private const float ShownTime = 8, LeavingTime = 0.4f;

    private Letter letter = null!;
    private float time;

    internal static void Show(Letter letter)
    {
        var notice = ServiceWindow.OnPlane("LetterNotice").GetOrAdd<LetterNotice>();
        notice.letter = letter;
        notice.Object.SetActive(true);
        Tween.RestartAll(notice.Object, "in");
    }

    protected override void OnFrame()
    {
        var before = time;
        time += Clock.RealStep;
        if (before < ShownTime && time >= ShownTime) Tween.RestartAll(Object, "out");
        if (time >= ShownTime + LeavingTime) Destroy(Object);
    }

    public void OnOpen()
    {
        Destroy(Object);
        LetterWindow.Open(letter);
    }
}
