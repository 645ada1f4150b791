using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Tells the player in one line that something was done.</summary>
public sealed class CustomToast : Component
{
    /// <summary>Height from which the note comes and to which it goes, out of the player's view.</summary>
    private const float HeightOutOfView = 2000;

    private const float SlideTime = 0.3f,
        ReadingTime = 4;

    public enum Note
    {
        None,

        /// <summary>A text was copied from the settings. This note stays until they close.</summary>
        Copied,

        /// <summary>A message was sent to the support. This note slides in, and goes by itself.</summary>
        MessageSent,
    }

    public TextView? MessageText;

    /// <summary>Whoever makes the note sets this at once.</summary>
    public Note Shown { get; set; }

    protected override void OnStart()
    {
        if (MessageText == null)
            return;
        switch (Shown)
        {
            case Note.Copied:
                MessageText.SetTextById("txtCopiedToClipboard");
                break;
            case Note.MessageSent:
                MessageText.SetTextById("txtMessagePosted");
                SlideInAndOut(MessageText.Object.Parent!);
                break;
        }
    }

    /// <summary>Shows a note on a window, unless there is one already.</summary>
    internal static void Show(SceneObject window, string template, Note note)
    {
        if (window.Find(nameof(CustomToast)) != null || Templates.Load(template) is not { } found)
            return;
        var toast = found.Spawn(window);
        toast.Name = nameof(CustomToast);
        toast.Require<CustomToast>().Shown = note;
    }

    public void Remove() => Destroy(Object);

    private void SlideInAndOut(SceneObject panel)
    {
        Tween.MoveFrom(panel, Slide);
        Tween.MoveTo(panel, Slide with { Delay = ReadingTime, OnComplete = nameof(Remove), OnCompleteTarget = Object });
    }

    private static TweenArgs Slide =>
        new()
        {
            Y = HeightOutOfView,
            IsLocal = true,
            Time = SlideTime,
            Ease = Ease.Linear,
        };
}
