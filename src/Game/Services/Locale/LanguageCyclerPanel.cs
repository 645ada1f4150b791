using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Holds a language cycler, which appears after a second.</summary>
public sealed class LanguageCyclerPanel : Component
{
    protected override void OnEnable() => CallLater(nameof(ShowCycler), 1);

    public void ShowCycler() => Object.Require("content").SetActive(true);
}
