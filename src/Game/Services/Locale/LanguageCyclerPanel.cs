using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Holds a language cycler. It appears once the cloud knows the player, and after a second at the latest.
/// </summary>
public sealed class LanguageCyclerPanel : Component
{
    protected override void OnEnable()
    {
        CloudSession.OnUserKnown += ShowCycler;
        CallLater(nameof(ShowCycler), 1);
    }

    protected override void OnDisable() => CloudSession.OnUserKnown -= ShowCycler;

    public void ShowCycler() => Object.Require("content").SetActive(true);
}
