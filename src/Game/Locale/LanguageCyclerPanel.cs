using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Holds a language cycler, which appears after a moment.</summary>
public sealed class LanguageCyclerPanel : Component
{
    private const float ShowDelay = 1;

    protected override void OnEnable() => CallLater(nameof(ShowCycler), ShowDelay);

    public void ShowCycler() => Object.Require("content").SetActive(true);
}
