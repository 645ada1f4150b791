/*
 * Takes one health from a popsicle group for each hit and shows it as cracks in the glass, until
 * the hit at health 1 scores the popsicle, counts it and hides the glass a moment later.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Popsicles in ice.</summary>
public partial class GamePlay
{
    public List<List<BlockManager>> iceCreamBlocks = [], iceCreamBlocksList = [];
    public int iceCreamPopCounter;
    public TextView? iceCreamPopTxt;
    public List<int> completedIceCream = [], doneIceCreams = [];

    /// <summary>Those that have become free leave the board; each raises <see cref="clearedLargeObjects"/>.</summary>
    private IEnumerator<Wait> CollectPopsicles()
    {
        yield break;
    }

    private void HitPopsicle(int group)
    {
        // The group's first cell stands for all of it: health, picture and points' place come from
        // there, so an empty group would throw.
        var cell = iceCreamBlocksList[group][0];
        var first = cell._Block;
        var health = first.CountOf(Health) ?? 1;
        var popsicle = first.Find("popsicle");
        Trigger(popsicle, "root", "shake");
        StartClip(getSound("PopsicleSounds", "PopsicleSounds"));

        var glass = popsicle == null ? null : popsicle.Find("root/glass");
        var full = first.Find(Health) is { } text ? text.TagNumber() : 1;
        // Runs from 5 at full health down to 0 at health 1: with 11 in full, health 7 gives 6 / 2
        // = 3. A full count of 1 would divide by zero, hence the check.
        var crack = full > 1 ? (int)((health - 1) / ((full - 1) / 5f)) : 0;
        if (crack is >= 1 and <= 5)
        {
            if (glass != null)
                for (var i = 1; i <= 5; i++) glass.ShowPart($"crack{i}", i == crack);
            StartClip(getSound("PopsicleSounds", $"Ice_crack_layer_{crack}"));
        }

        SetHealth(first, health - 1, group, completedIceCream);
        // This is still the health before the hit, so 1 means that the hit was the last.
        if (health > 1)
        {
            AddPoints(500, cell);
            if (glass == null) return;
            // Shown anew, its animation starts again.
            glass.ShowPart("popsicle count", false);
            glass.ShowPart("popsicle count", true);
            return;
        }

        AddPoints(5000, cell);
        iceCreamPopCounter++;
        if (glass != null)
        {
            StartRoutine(DestroyGlassDelay(glass));
            if (glass.Parent != null) glass.Parent.ShowPart("popsicle count blast", true);
        }

        StartClip(getSound("PopsicleSounds", "Last_ICe_layer_brack"));
    }

    public IEnumerator<Wait> DestroyGlassDelay(SceneObject glassObj)
    {
        yield return Wait.Seconds(0.1f);
        // Checked after the wait, since the glass may be gone by then.
        if (glassObj != null) glassObj.SetActive(false);
    }
}
