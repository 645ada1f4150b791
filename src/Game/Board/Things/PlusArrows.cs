using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// What players see of <see cref="PlusCells"/>: two arrows, with effects above and below them. The arrows are drawn by
/// the cell's pictures for covers and for jelly, which such a cell never has.
/// </summary>
internal static class PlusArrows
{
    private const string UpperBlast = "plus_blast_top",
        LowerBlast = "plus_blast_bottom";

    private static readonly (string Template, Vector3 Place, float Angle)[] Effects =
    [
        ("glow-for-power", new(-0.01f, 0.66f, -0.01f), 0),
        ("glow-for-power (bottom)", new(-0.01f, -0.59f, -0.01f), 0),
        ("plus_smoke (bottom)", new(0.01f, -0.31f, -0.01f), 0),
        ("plus_smoke(top)", new(0.01f, 0.61f, -0.01f), 180),
        (LowerBlast, new(0.01f, -0.57f, -1), 0),
        (UpperBlast, new(0.01f, 0.43f, -1), 0),
    ];

    internal static void AddTo(Cell cell)
    {
        ShowArrow(cell.Cover, "PlusArrowBlock1");
        ShowArrow(cell.Jelly, "PlusArrowBlock2");
        foreach (var (template, place, angle) in Effects)
        {
            var effect = AddPart(cell.Tile, "Particles/Prefabs/PlusParticles/" + template, template, place);
            if (effect != null)
                effect.LocalAngle = angle;
        }

        AddGround(cell.Tile);
    }

    private static void ShowArrow(BoardSprite? layer, string picture)
    {
        if (layer != null)
            layer.Color = Color.White;
        ShowLayer(layer, picture);
    }

    /// <summary>The cell looks like the others, though holes have no ground.</summary>
    private static void AddGround(SceneObject tile)
    {
        var ground = AddPart(tile, "Prefabs/GamePlay/BgBox", Cell.TilePicture, new Vector3(0, 0, -0.002f));
        if (ground == null)
            return;
        ground.LocalScale = new Vector3(1.045f, 1.045f, 1);
        SetPicture(ground, "bgBox1");
    }

    /// <summary>A sweet that falls through the arrows becomes a special. The blasts are hidden until then.</summary>
    internal static void ShowBlast(Cell cell)
    {
        cell.Tile.ShowPart(UpperBlast, true);
        cell.Tile.ShowPart(LowerBlast, true);
    }
}
