using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Tells a player that another of their devices has asked for the erasure of their data. Only the developer panel opens
/// it: today <see cref="ErasureNotice"/> tells that, too.
/// </summary>
public sealed class ErasureElsewhereNotice : ConsentWindow
{
    public TextView? DeadlineText;

    protected override void OnStart()
    {
        if (DeadlineText != null)
            DeadlineText.Text = ErasureDeadline.Describe(ErasureElsewhere.Deadline);
    }

    public void OnNoButtonPressed() => Press(nameof(OnClose));
}
