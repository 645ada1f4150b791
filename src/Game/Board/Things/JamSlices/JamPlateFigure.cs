using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Shows a <see cref="JamPlate"/>: one figure over its four cells, with a part for each jam. The piece on the first
/// cell carries it.
/// </summary>
internal static class JamPlateFigure
{
    /// <summary>The figure below the piece, and the part of it with the jams.</summary>
    private const string FigureName = "jamSlice",
        Plate = "plate";

    /// <summary>Effects below the plate. The number of a jam's colour follows the name of its splash.</summary>
    private const string Splash = "color_jam_",
        Shards = "pizza_plate_break";

    internal static void Add(JamPlate plate)
    {
        foreach (var cell in plate.Cells.Where(cell => cell.Piece != null))
            ShowPicture(cell.Piece!, isShown: false);
        var carrier = plate.Cells[0].Piece;
        if (carrier == null)
            return;
        var look = AddPart(carrier, "GamePlay/jamSliceObject", FigureName, new Vector3(0, 0, -0.01f));
        if (look != null)
            PlaceJams(look.Require(Plate), plate.Colours);
    }

    /// <summary>A jam is the part with the number of its slot, from "1" on.</summary>
    private static string NameOfJam(int slot) => FormatNumber(slot + 1);

    private static void PlaceJams(SceneObject figure, List<int> colours)
    {
        var pictures = figure.Require<TemplateSprites>().Sprites;
        for (var slot = 0; slot < JamPlate.Slots; slot++)
        {
            var jam = figure.Require(NameOfJam(slot));
            var colour = slot < colours.Count ? colours[slot] : 0;
            jam.SetActive(colour > 0 && colour <= pictures.Count);
            if (jam.ActiveSelf)
                SetPicture(jam.Require("color"), pictures[colour - 1]);
        }
    }

    private static SceneObject? FigureOf(JamPlate plate)
    {
        var carrier = plate.Cells[0].Piece;
        return carrier == null ? null : carrier.Find(FigureName + "/" + Plate);
    }

    /// <summary>The jam splashes, and its slot is empty.</summary>
    internal static void ShowTaken(JamPlate plate, int slot)
    {
        if (FigureOf(plate) is not { } figure)
            return;
        figure.DoShakePosition(0.5f, new Vector3(-0.2f, 0, 0), 50, 90);
        var jam = figure.Find(NameOfJam(slot));
        var splash = figure.Find(Splash + FormatNumber(plate.Colours[slot]));
        if (splash != null)
        {
            var place = (jam == null ? figure : jam).Position;
            splash.Position = place with { Z = place.Z - 1 };
            // Shown anew, it splashes again.
            splash.SetActive(false);
            splash.SetActive(true);
        }

        if (jam != null)
            jam.SetActive(false);
    }

    /// <summary>The plate goes. Its shards are seen for a while.</summary>
    internal static void Break(JamPlate plate)
    {
        const float timeToSeeShards = 2;
        if (FigureOf(plate) is not { } figure)
            return;
        var shards = figure.Find(Shards);
        if (shards != null)
        {
            shards.SetParent(Board.Instance!.Object);
            shards.Position = figure.Position - Vector3.UnitZ;
            shards.SetActive(true);
            EngineObject.Destroy(shards, timeToSeeShards);
        }

        figure.SetActive(false);
    }
}
