using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Hits on objects that stand on several cells. A popsicle, a big worm and a big bomb take one hit in a cascade step,
/// however many of their cells are reached; the first cell keeps their health.
/// </summary>
public partial class GamePlay
{
    private const string Health = "health";

    /// <summary>The group that a cell belongs to, -1 for none.</summary>
    private static int GroupOf(List<List<BlockManager>> groups, BlockManager cell)
    {
        for (var i = 0; i < groups.Count; i++)
            if (groups[i].Contains(cell)) return i;
        return -1;
    }

    /// <summary>The last cover over a vacant cell: it is part of a shape, or a plain stone.</summary>
    private void HitShape(BlockManager cell, bool fromMatch)
    {
        // These collect candies and take no damage.
        if (GroupOf(coneBlocksList, cell) >= 0 || GroupOf(ringggBlocksList, cell) >= 0 || GroupOf(newringggBlocksList, cell) >= 0) return;
        if (GroupOf(iceCreamBlocksList, cell) is >= 0 and var popsicle) HitOnce(popsicle, doneIceCreams, completedIceCream, () => HitPopsicle(popsicle));
        else if (GroupOf(ringggWormBlocksList, cell) is >= 0 and var worm) HitOnce(worm, doneBiGWorms, completedBigWorms, () => HitBigWorm(worm));
        else if (GroupOf(bigBombBlocksList, cell) is >= 0 and var bomb) HitOnce(bomb, doneBigBomb, completedBigBomb, () => HitBigBomb(bomb, fromMatch));
        else BreakVacantPlate(cell);
    }

    private static void HitOnce(int group, List<int> hitInThisStep, List<int> completed, Action hit)
    {
        if (!completed.Contains(group) && hitInThisStep.AddOnce(group)) hit();
    }

    /// <summary>Writes the new health; at the end its text goes and the shape is complete.</summary>
    private static void SetHealth(SceneObject first, int health, int group, List<int> completed)
    {
        first.SetCount(Health, health);
        if (health > 0) return;
        first.ShowPart(Health, false);
        completed.AddOnce(group);
    }

    private void BreakVacantPlate(BlockManager cell)
    {
        if (!FreeMegaBlast(cell))
        {
            BreakPlate(cell);
            ShowJelly(cell, null);
        }

        if (GroupOf(princessBlocksList, cell) is >= 0 and var bird) BreakBirdGlass(cell, bird);
        else CountStone();
    }

    // ---- Birds ----

    private void CrackBirdGlass(BlockManager cell)
    {
        cell._BlockType = LastVacantStone;
        SplinterBirdGlass(cell, 0.5f);
    }

    private void BreakBirdGlass(BlockManager cell, int bird)
    {
        princessBlocksList[bird].Remove(cell);
        SplinterBirdGlass(cell, 0);
        Destroy(cell._Block.Find("princess/glass/glassObject"));
    }

    private void SplinterBirdGlass(BlockManager cell, float alpha)
    {
        AddPoints(750, cell);
        StartClip(getSound("BirdSounds", "Layer_Break_Sound"));
        var bird = cell._Block.Find("princess");
        if (bird == null) return;
        var glass = bird.Find("glass");
        var picture = glass == null ? null : glass.Get<SpriteView>();
        if (picture != null) picture.Color = picture.Color.WithAlpha(alpha);
        var splinters = bird.Find("glassBreakParticle");
        if (splinters == null) return;
        splinters.Position = bird.Position with { Z = -5.25f };
        splinters.SetActive(true);
    }

    // ---- Popsicles ----

    private void HitPopsicle(int group)
    {
        var cell = iceCreamBlocksList[group][0];
        var first = cell._Block;
        var health = first.CountOf(Health) ?? 1;
        var popsicle = first.Find("popsicle");
        Trigger(popsicle, "root", "shake");
        StartClip(getSound("PopsicleSounds", "PopsicleSounds"));

        var glass = popsicle == null ? null : popsicle.Find("root/glass");
        var full = first.Find(Health) is { } text ? text.TagNumber() : 1;
        var crack = full > 1 ? (int)((health - 1) / ((full - 1) / 5f)) : 0;
        if (crack is >= 1 and <= 5)
        {
            if (glass != null)
                for (var i = 1; i <= 5; i++) glass.ShowPart($"crack{i}", i == crack);
            StartClip(getSound("PopsicleSounds", $"Ice_crack_layer_{crack}"));
        }

        SetHealth(first, health - 1, group, completedIceCream);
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

    // ---- Big worms ----

    private void HitBigWorm(int group)
    {
        var cell = ringggWormBlocksList[group][0];
        var first = cell._Block;
        var worm = first.Find("ring");
        var moves = worm == null ? null : worm.Get<bigWormAnim>();
        if (worm != null && worm.Find("MainCage") is { } cage)
        {
            HitWormCage(worm, cage, moves);
            return;
        }

        var health = first.CountOf(Health) ?? 1;
        if (moves != null) moves.hitAnim(health - 1);
        SetHealth(first, health - 1, group, completedBigWorms);
        if (health > 1)
        {
            AddPoints(500, cell);
            return;
        }

        if (moves == null || moves.totalWormHealth <= 4) AddPoints(3000, cell);
        bigWormCounter++;
        if (worm == null) return;
        worm.DoScale(0, 0.35f).SetEase(Ease.InBack);
        StartClip("wormDeath", 0.2f);
        StartRoutine(StartParticleWithDelay("worm_death_smoke-pink", 0.2f, worm));
    }

    private void HitWormCage(SceneObject worm, SceneObject cage, bigWormAnim? moves)
    {
        var bars = cage.TagNumber();
        if (bars <= 0) return;
        cage.SetKind(bars - 1);
        if (bars > 1)
        {
            if (moves != null) StartClip(moves.Cage_Open);
            var body = cage.Find("Cage");
            if (body != null) Shake(body, 0.4f, 30);
            Trigger(cage, "Cage", "Effect");
            Trigger(cage, $"Mask/Rod_{bars}/{bars}", "Open");
            return;
        }

        if (moves != null) StartClip(moves.Cage_Break);
        worm.ShowPart("cage_worm_break", true);
        Destroy(cage);
    }

    /// <summary>The wrapper of a worm that hides under jelly tears.</summary>
    private void UnwrapWorm(BlockManager cell)
    {
        BringForward(cell, "worms");
        EffectOver(cell, "big_worm_glass_break", 0);
        var wrapper = cell._BlockInnerSprite;
        if (wrapper == null) return;
        if (wrapper.Sprite.Length > 0) wrapper.SetSprite("big_worm_wraper_" + wrapper.Sprite[^1]);
        Destroy(wrapper.Object.Find("glassObject"));
    }

    private void FreeWorm(BlockManager cell, int worm)
    {
        wormsBlocksList[worm].Remove(cell);
        EffectOver(cell, "big_worm_wrapper_break", 0);
        BringForward(cell, "worms");
    }

    private static void BringForward(BlockManager cell, string child)
    {
        var hidden = cell._Block.Find(child);
        if (hidden != null) hidden.LocalPosition = new Vector3(0, 0, -0.001f);
    }

    // ---- Big bombs ----

    private void HitBigBomb(int group, bool fromMatch)
    {
        var cell = bigBombBlocksList[group][0];
        var first = cell._Block;
        var left = (first.CountOf(Health) ?? 1) - 1;
        var bomb = first.Find("bigBomb");
        AddPoints(fromMatch ? 500 : 700, cell);
        SetHealth(first, left, group, completedBigBomb);
        if (left < 1)
        {
            AddPoints(5000, cell);
            bigBombCounter++;
            Trigger(bomb, "root/Bigbomb", "Explode");
            return;
        }

        if (bomb == null) return;
        Shake(bomb, 0.4f, 30);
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
