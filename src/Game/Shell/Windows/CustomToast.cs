using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Tells the player in one line that something was done: a text was copied, or a message was sent to the support.
/// </summary>
public sealed class CustomToast : Component
{
    private const float Above = 2000,
        SlideTime = 0.3f,
        ReadingTime = 4;

    public TextView? MessageText;

    /// <summary>
    /// "support" or "settings", the screen that shows it. That screen sets it at once. Only the one for the support
    /// slides in and out by itself.
    /// </summary>
    public string Topic = "";

    protected override void OnStart()
    {
        if (MessageText == null)
            return;
        if (Topic == "settings")
            MessageText.SetTextById("txtCopiedToClipboard");
        if (Topic != "support")
            return;
        MessageText.SetTextById("txtMessagePosted");
        var panel = MessageText.Object.Parent!;
        Tween.MoveFrom(
            panel,
            new TweenArgs
            {
                Y = Above,
                IsLocal = true,
                Time = SlideTime,
                Ease = Ease.Linear,
            }
        );
        Tween.MoveTo(
            panel,
            new TweenArgs
            {
                Y = Above,
                IsLocal = true,
                Time = SlideTime,
                Delay = ReadingTime,
                Ease = Ease.Linear,
                OnComplete = nameof(Remove),
                OnCompleteTarget = Object,
            }
        );
    }

    public void Remove() => Destroy(Object);
}
