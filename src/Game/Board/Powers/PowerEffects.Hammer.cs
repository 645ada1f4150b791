using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>The hammer strikes one cell: what covers it, or what stands on it.</summary>
public sealed partial class PowerEffects
{
    /// <summary>Points for the hammer and the swap are multiplied by this.</summary>
    internal const int PowerPoints = 5;

    /// <summary>Covers can always be struck; on a free cell it depends on what stands there.</summary>
    internal static bool TakesHammer(BlockManager cell)
    {
        var code = cell._BlockType;
        // The arrows that make specials are no cell, though a sweet lies hidden in them.
        if (code < CellCode.FirstCell) return false;
        if (cell._Candy == null) return code is >= CellCode.FirstStone and <= CellCode.Jelly or >= CellCode.FirstCloud and <= CellCode.LastVacantThreeLayer;
        var kind = cell._Candy.Kind();
        if (code == CellCode.Plain && IsIdle(cell._Candy)) return false;
        return (kind != ObjectKind.WaterDrop && !Trait.HammerProof.Has(kind)) || code is < CellCode.StrongJelly or > CellCode.Tray;
    }

    /// <summary>A full ice bag only waits for its way, and nobody asks for what is in the cookie jar.</summary>
    private static bool IsIdle(SceneObject thing) => thing.Kind() switch
    {
        ObjectKind.ColourDiamond => thing.CountOf(Need) < 1,
        ObjectKind.FruitBasket => !instance!.Goals.IsOrdered(OrderId.Cookie),
        _ => false,
    };

    internal IEnumerator<Wait> OnHammerPower(BlockManager cell)
    {
        // A sweet bursts under the blow. What answers in a way of its own does so before the hit.
        const float quickSwing = 0.6f, answer = 0.3f;
        var takesBlow = cell._Candy != null && IsOpen(cell) && !AnswersHammer.Has(cell._Candy.Kind());
        var swing = takesBlow ? quickSwing + answer : quickSwing;
        Board.Score.Multiply(PowerPoints);
        var place = cell._Block.Position with { Y = cell._Block.Position.Y + 0.1f, Z = -1 };
        SwingHammer(cell, place, quickSwing / swing, swing);
        yield return Wait.Seconds(swing);

        var flash = ParticleSpawner.ParticlePool.Spawn("hammer strike", position: place);
        if (flash != null) flash.SetLayer(FlightLayer, withChildren: true);
        StartClip(GamePlaySounds.instance.scoopPower);
        if (cell._BlockType != CellCode.ChocolateFactory) Board.SpreadJams.Remove(cell);
        if (IsOpen(cell))
        {
            NoteChanged(cell);
            if (cell._Candy != null && !takesBlow)
            {
                yield return StartRoutine(StrikeSpecially(cell));
                yield return Wait.Seconds(answer);
            }

            StrikeObject(cell);
        }
        else if (cell._BlockType == CellCode.LastVacantStone) StrikeRing(cell);

        Board.DowngradeBlockEnergy(cell, isFromHammer: true);
    }

    private static bool IsOpen(BlockManager cell) => cell.IsPlayable || CellCode.IsCloud(cell._BlockType);

    /// <param name="speed">1 is a swing of 0.6 seconds.</param>
    private void SwingHammer(BlockManager cell, Vector3 place, float speed, float swing)
    {
        const float afterBlow = 0.6f;
        var hammer = ParticleSpawner.ParticlePool.Spawn("hammer_animation", position: place);
        if (hammer == null) return;
        // Upright, there is no room beside the last column: there it swings from the left.
        hammer.LocalScale = new Vector3(IsUpright && cell._ColumnID == Grid.ColumnCount - 1 ? -1 : 1, 1, 1);
        hammer.Require("hammer").Require<FrameAnimation>().Speed = speed;
        ParticleSpawner.ParticlePool.Despawn(hammer, swing + afterBlow);
    }

    /// <summary>What <see cref="StrikeSpecially"/> strikes.</summary>
    private static readonly KindSet AnswersHammer =
        new(ObjectKind.Butterfly, ObjectKind.ColourDiamond, ObjectKind.ColourGenerator, ObjectKind.Flower, ObjectKind.CookieDoll);

    /// <summary>Some things answer the hammer in a way of their own before the hit.</summary>
    private IEnumerator<Wait> StrikeSpecially(BlockManager cell)
    {
        var candy = cell._Candy!;
        switch (candy.Kind())
        {
            case ObjectKind.CookieDoll:
                ParticleSpawner.ParticlePool.Spawn("cream man blst", position: candy.Position - Vector3.UnitZ);
                yield return Wait.Seconds(0.15f);
                StartRoutine(Board.Flowers.collectSPObj(candy));
                break;
            default:
                StrikeLocked(cell);
                break;
        }
    }

    /// <summary>
    /// What no blast reaches, but a hammer or a rocket does: the glass of a butterfly, one count of an ice bag, a paint pot. A
    /// rocket also ripens a flower, and collects a ripe one.
    /// </summary>
    internal void StrikeLocked(BlockManager cell)
    {
        if (HoldsKind(cell, ObjectKind.Butterfly)) Board.Butterflies.callCase38FromProcess(cell);
        else if (HoldsKind(cell, ObjectKind.ColourDiamond)) Board.IceBags.Strike(cell._Candy!);
        else if (HoldsKind(cell, ObjectKind.ColourGenerator)) Board.ColourGenerators.case57(cell);
        else if (cell.IsPlayable && HoldsKind(cell, ObjectKind.Flower)) Board.Flowers.ConvertToCookieDoll(cell, null);
        else if (cell.IsPlayable && HoldsKind(cell, ObjectKind.CookieDoll)) StartRoutine(Board.Flowers.collectSPObj(cell._Candy!));
    }

    private void StrikeObject(BlockManager cell)
    {
        if (HoldsKind(cell, ObjectKind.ShapedHoneycomb)) Board.Honeycombs.reduceShapedHCCountInHammer(cell);
        else if (HoldsKind(cell, ObjectKind.CollectorJar)) Board.HoneyJars.reduceHCCountInHammer(cell);
        else Board.addToMatchedBlock([cell], isFromHammer: true);
    }

    private void StrikeRing(BlockManager cell)
    {
        foreach (var rings in (List<RingggManager>[])[Board.Rings.groupOfRinggg, Board.BigBombRings.newgroupOfRinggg])
            rings.Find(ring => ring._RingBlocks.Contains(cell))?.updateColorCountInRing();
    }
}
