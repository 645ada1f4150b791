using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Lets the jelly of a cell flash, as a hint to a player who has to clear it.</summary>
public sealed class JellyFlash : Component
{
    /// <summary>With so little left the player is looking for it, so it flashes again and again.</summary>
    private const int FewJellies = 6;

    /// <summary>The part that shines while the jelly flashes.</summary>
    private const string Highlight = "highlight";

    /// <summary>Lets hints make the jelly of a cell flash, to show where some is left.</summary>
    internal static void AddTo(SceneObject jelly)
    {
        var highlight = Templates.Load("Gameplay/ice-highlight")?.Spawn(jelly, active: false);
        if (highlight == null)
            return;
        highlight.Name = Highlight;
        highlight.LocalPosition = new Vector3(0, 0, -0.01f);
        highlight.LocalScale = Vector3.One;
        jelly.GetOrAdd<JellyFlash>();
    }

    /// <summary>None for a cell without jelly.</summary>
    internal static JellyFlash? FindOn(Cell cell) =>
        cell.Jelly != null && cell.Jelly.Object.ActiveInTree ? cell.Jelly.Object.Get<JellyFlash>() : null;

    public void FlashAgain()
    {
        StopRoutine(nameof(Flash));
        StartRoutine(nameof(Flash));
    }

    private IEnumerator<Wait> Flash()
    {
        const float pauseBefore = 1,
            flashTime = 1.5f,
            pauseBetween = 4;

        while (true)
        {
            yield return Wait.Seconds(pauseBefore);
            Show(true);
            yield return Wait.Seconds(flashTime);
            Show(false);
            if (Board.Instance == null || Board.Instance!.Jelly.LayersLeft > FewJellies)
                yield break;
            yield return Wait.Seconds(pauseBetween);
        }
    }

    protected override void OnDisable()
    {
        StopRoutine(nameof(Flash));
        Show(false);
    }

    private void Show(bool shown)
    {
        var highlight = Object.Find(Highlight);
        if (highlight != null)
            highlight.SetActive(shown);
    }
}
