using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Shows that a window waits for an answer. If none comes, the sign disappears by itself.</summary>
public sealed class LoadingSign : Component
{
    /// <summary>Seconds after which the sign disappears.</summary>
    private const float MaxLoadingTime = 10;

    public void Show()
    {
        Object.SetActive(true);
        // It may be shown already, and would go too early.
        CancelCalls(nameof(Hide));
        CallLater(nameof(Hide), MaxLoadingTime);
    }

    public void Hide()
    {
        CancelCalls(nameof(Hide));
        Object.SetActive(false);
    }
}
