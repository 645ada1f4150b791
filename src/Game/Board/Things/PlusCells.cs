using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>Cells of two arrows: the first plain candy of a move that falls through one becomes a special.</summary>
public sealed class PlusCells : ThingOnBoard
{
    private const string UpperArrowBlast = "plus_blast_top", LowerArrowBlast = "plus_blast_bottom";

    internal List<BlockManager> PlusPowerBlocks = [];

    [UntilNextMove]
    private List<BlockManager> plusPowerGeneratedBlocks = [];

    internal bool plusPowerGenerated;

    internal void PrepareNextMove() => plusPowerGenerated = false;

    private static readonly (string Name, Vector3 Place, float Angle)[] ArrowEffects =
    [
        ("glow-for-power", new(-0.01f, 0.66f, -0.01f), 0),
        ("glow-for-power (bottom)", new(-0.01f, -0.59f, -0.01f), 0),
        ("plus_smoke (bottom)", new(0.01f, -0.31f, -0.01f), 0),
        ("plus_smoke(top)", new(0.01f, 0.61f, -0.01f), 180),
        (LowerArrowBlast, new(0.01f, -0.57f, -1), 0),
        (UpperArrowBlast, new(0.01f, 0.43f, -1), 0),
    ];

    internal void GeneratePlusBlock(BlockManager currentBlock)
    {
        ShowArrow(currentBlock._BlockOuterSprite, "PlusArrowBlock1");
        ShowArrow(currentBlock._BlockInnerSprite, "PlusArrowBlock2");
        foreach (var (name, place, angle) in ArrowEffects)
        {
            var part = AddPart(currentBlock._Block, "Particles/Prefabs/PlusParticles/" + name, name, place);
            if (part != null) part.LocalAngle = angle;
        }

        PlusPowerBlocks.Add(currentBlock);
        currentBlock._BlockType = CellCode.Hole;
        var box = AddPart(currentBlock._Block, "Prefabs/GamePlay/BgBox", BlockManager.Tile, new Vector3(0, 0, -0.002f));
        if (box != null)
        {
            box.LocalScale = new Vector3(1.045f, 1.045f, 1);
            SetPicture(box, "bgBox1");
        }

        if (currentBlock._Candy != null) ShowOwnPicture(currentBlock._Candy, false);
        Board.BoardSounds.LoadSoundPrefeb("PlusGenSounds");
    }

    /// <summary>Follows an object on its way down and changes it as it passes the arrows of its column.</summary>
    internal IEnumerator<Wait> makingPlus(SceneObject _Object, BlockManager? targetBlock)
    {
        if (targetBlock is null || PlusPowerBlocks.Count == 0) yield break;
        var holder = Grid.returnBlockForCandy(_Object);
        var ahead = PlusPowerBlocks.FindAll(arrows => arrows._ColumnID == targetBlock._ColumnID
            && arrows._RowID < targetBlock._RowID
            && !(holder is not null && arrows._RowID < holder._RowID && _Object.Position.Y < arrows._Block.Position.Y));
        foreach (var arrows in ahead)
        {
            while (_Object != null && _Object.Position.Y >= arrows._Block.Position.Y) yield return Wait.Frame;
            yield return StartRoutine(ConvertToPlusPower(_Object, arrows));
        }
    }

    private IEnumerator<Wait> ConvertToPlusPower(SceneObject? _Object, BlockManager powerBlock)
    {
        if (_Object == null || !_Object.IsKind(ObjectKind.Candy) || Grid.returnBlockForCandy(_Object) is not { } cell
            || !plusPowerGeneratedBlocks.AddOnce(powerBlock)) yield break;
        powerBlock._Block.ShowPart(UpperArrowBlast, true);
        powerBlock._Block.ShowPart(LowerArrowBlast, true);
        StartClip(powerBlock._Block.Require(LowerArrowBlast).Require<s_deactiveateParticles>().BlastClip);
        ShowOwnPicture(_Object, true);
        _Object.Name = BoardObject.CandyName(_Object.Colour());
        plusPowerGenerated = true;
        yield return StartRoutine(Board.Specials.AddPowerEffectToCandy(cell, PowerType.WrapperPlus));
    }

    private static void ShowArrow(sp2dSprite? layer, string picture)
    {
        if (layer != null) layer.Color = Color.White;
        ShowLayer(layer, picture);
    }
}
