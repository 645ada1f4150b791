/*
 * Takes hits on big bombs and shows the damage. HitBigBomb lowers the health kept on the block of
 * the bomb's first cell and adds points, then either triggers the explosion or removes one slice
 * from the figure. BreakBombIce adds the splinters and sound, and lights the fuse when one hit is
 * left.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Big bombs throw smaller ones into their columns.</summary>
public partial class GamePlay
{
    public List<List<BlockManager>> bigBombBlocks = [], bigBombBlocksList = [];
    public int bigBombCounter, BibBombBlastCount;
    public TextView? BigBombTxt;
    public List<int> completedBigBomb = [], doneBigBomb = [];

    /// <summary>Those that have become free leave the board; each raises <see cref="clearedLargeObjects"/>.</summary>
    private IEnumerator<Wait> CollectBigBombs()
    {
        yield break;
    }

    private void HitBigBomb(int group, bool fromMatch)
    {
        var cell = bigBombBlocksList[group][0];
        var first = cell._Block;
        // A block without a health count is taken to have 1, so this hit sets its bomb off.
        var left = (first.CountOf(Health) ?? 1) - 1;
        var bomb = first.Find("bigBomb");
        AddPoints(fromMatch ? 500 : 700, cell);
        SetHealth(first, left, group, completedBigBomb);
        if (left < 1)
        {
            // Comes on top of the points above: a last hit by a match brings 500 + 5000.
            AddPoints(5000, cell);
            bigBombCounter++;
            Trigger(bomb, "root/Bigbomb", "Explode");
            return;
        }

        if (bomb == null) return;
        Shake(bomb, 0.4f, 30);
        // Slices are numbered by the health left: a hit at 5 removes slice4.
        var slice = bomb.Find($"root/slice{left}");
        if (slice == null) return;
        if (left < 5) BreakBombIce(bomb, slice, left);
        slice.SetActive(false);
    }

    private void BreakBombIce(SceneObject bomb, SceneObject slice, int left)
    {
        var ice = bomb.Find("root/big_bomb_ice");
        if (ice != null)
        {
            // The ice itself stays as the pattern for later hits.
            var splinters = ice.Copy(ice.Parent, active: true);
            splinters.Position = slice.Position with { Z = slice.Position.Z - 1 };
        }

        StartClip(getSound("BigBombSounds", "pumpkin_splat_Sound"));
        if (left != 1) return;
        // The fuse burns before the last hit.
        var body = bomb.Find("root/Bigbomb");
        if (body == null) return;
        var animator = body.Get<StateAnimator>();
        if (animator != null) animator.Enabled = true;
        body.ShowPart("wick/big_bomb_sparks", true);
    }
}
