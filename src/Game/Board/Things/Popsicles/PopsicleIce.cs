using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Shows and plays how the ice around a popsicle cracks and breaks (<see cref="Popsicles"/>).</summary>
public sealed class PopsicleIce : BoardThing
{
    /// <summary>Pictures of cracked ice, from "crack1" on.</summary>
    private const int Cracks = 5;

    /// <summary>A hit takes one layer of the ice.</summary>
    /// <param name="popsicle">The figure; null if it has none.</param>
    /// <param name="layers">Before the hit.</param>
    /// <param name="layersAtStart">Those of an ice that nothing has hit.</param>
    internal void ShowHit(SceneObject? popsicle, int layers, int layersAtStart)
    {
        var glass = popsicle == null ? null : popsicle.Find("root/glass");
        TriggerAnimation(popsicle, "root", "shake");
        // The sound of a hit is called like the whole set.
        PlaySound(GetSound("PopsicleSounds", "PopsicleSounds"));
        if (layersAtStart > 1)
            ShowCrack(glass, CrackFor(layers, layersAtStart));
        if (layers <= 1)
        {
            Break(glass);
        }
        else if (glass != null)
        {
            // Shown anew, its animation starts again.
            glass.ShowPart("popsicle count", false);
            glass.ShowPart("popsicle count", true);
        }
    }

    /// <summary>
    /// The first hit shows crack 5, later ones show smaller numbers. With many layers, several hits share a crack: of
    /// eleven, the second and the third hit show crack 4.
    /// </summary>
    private static int CrackFor(int layers, int layersAtStart)
    {
        // The last hit breaks the ice, and is not among those that crack it.
        var (hitsLeft, allHits) = (layers - 1, layersAtStart - 1);
        return Cracks * hitsLeft / allHits;
    }

    private void ShowCrack(SceneObject? glass, int crack)
    {
        if (crack is < 1 or > Cracks)
            return;
        if (glass != null)
            for (var i = 1; i <= Cracks; i++)
                glass.ShowPart($"crack{i}", i == crack);
        PlaySound(GetSound("PopsicleSounds", $"Ice_crack_layer_{crack}"));
    }

    private void Break(SceneObject? glass)
    {
        PlaySound(GetSound("PopsicleSounds", "Last_ICe_layer_brack"));
        if (glass == null)
            return;
        StartRoutine(HideGlass(glass));
        if (glass.Parent != null)
            glass.Parent.ShowPart("popsicle count blast", true);
    }

    private IEnumerator<Wait> HideGlass(SceneObject glass)
    {
        yield return Wait.Seconds(0.1f);
        if (glass != null)
            glass.SetActive(false);
    }
}
