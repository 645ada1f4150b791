using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// How a colour bomb looks. A new one has no colour. Nothing gives it one now; if something does, it loses it when the
/// move ends.
/// </summary>
public sealed class ColourBombLook : BoardPart
{
    /// <summary>All that were made. Those that became something else leave the list when the move ends.</summary>
    private List<SceneObject> colourBombs = [];

    internal void Apply(NewSpecial special)
    {
        var piece = special.Piece;
        if (special.IsByPlayer)
            BombSettings.RecordBombMade();
        SetPicture(piece, SpecialLooks.ColourlessBomb);
        piece.Name = piece.PlainName() + PieceNames.BombMarker;
        colourBombs.AddOnce(piece);
        ShowPicture(piece);
        AddPart(piece, "Prefabs/GamePlay/rainbow_blast", SpecialLooks.BombBlast, new Vector3(0, 0, -0.1f));
        piece.GetOrAdd<ColourBombSparkle>().Enabled = true;
    }

    internal void EndMove()
    {
        colourBombs.RemoveAll(bomb => bomb == null || !bomb.IsKind(PieceKind.ColourBomb));
        foreach (var bomb in colourBombs)
            SetPicture(bomb, SpecialLooks.ColourlessBomb);
    }
}
