using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// The paper under which <see cref="HiddenObjects"/> lie. It has two layers, and each layer has a piece for every cell.
/// A hit tears off the upper piece that a cell still has, and the pieces beside it show a torn edge.
/// </summary>
public sealed class HiddenObjectPaper : BoardThing
{
    /// <summary>Parts of the object's picture.</summary>
    private const string UpperLayer = "root/layer1",
        LowerLayer = "root/layer2";

    /// <summary>Tears the upper piece of paper off a cell.</summary>
    /// <param name="hidden">The cell, which has yet to count the hit.</param>
    internal void Tear(HiddenObjectCell hidden)
    {
        var picture = hidden.FirstCell.Tile.Find(HiddenObjects.Picture);
        if (picture == null)
            return;
        var hasBothLayers = hidden.CoversLeft > 1;
        var layer = picture.Find(hasBothLayers ? UpperLayer : LowerLayer);
        // A cell that lies open can be hit until its object is collected.
        if (layer == null || !HasPaper(layer, hidden.Index))
            return;
        var torn = layer.Require(FormatNumber(hidden.Index));
        torn.Require<BoardSprite>().Enabled = false;
        DropScrap(torn);
        ShowEdges(layer, isUpper: hasBothLayers, pieces: hidden.AllCells.Count);
    }

    /// <param name="piece">Its place in the layer, which is that of its cell in the object.</param>
    private static bool HasPaper(SceneObject layer, int piece) =>
        layer.Find(FormatNumber(piece)) is { } paper && paper.Require<BoardSprite>().Enabled;

    private static void ShowEdges(SceneObject layer, bool isUpper, int pieces)
    {
        for (var piece = 0; piece < pieces; piece++)
        {
            if (!HasPaper(layer, piece))
                continue;
            var isTornAbove = piece > 0 && !HasPaper(layer, piece - 1);
            var isTornBelow = piece < pieces - 1 && !HasPaper(layer, piece + 1);
            if (TornPaper.PictureOf(isUpper, pieces, piece, isTornAbove, isTornBelow) is { } picture)
                SetPicture(layer.Find(FormatNumber(piece)), picture);
        }
    }

    /// <summary>The torn piece falls off the board.</summary>
    private void DropScrap(SceneObject torn)
    {
        if (torn.FindPart("wrapper") is not { } scrap)
            return;
        scrap.SetLayer(FlightLayer, withChildren: true);
        scrap.SetParent(Object);
        scrap.SetActive(true);
        Destroy(scrap, 1.5f);
        PlaySound(GetSound(HiddenObjects.Sounds, "hiddenObject_layer"));
    }
}
