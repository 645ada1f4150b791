using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Tells a player on which day their data will be erased, as they have asked for it on another device. The developer
/// panel opens it.
/// </summary>
public sealed class ErasureElsewhereNotice : ConsentWindow
{
    public TextView? DeadlineText;

    protected override void OnStart()
    {
        if (DeadlineText != null)
            DeadlineText.Text = ErasureDeadline.Describe(ErasureRequest.Deadline);
    }
}
