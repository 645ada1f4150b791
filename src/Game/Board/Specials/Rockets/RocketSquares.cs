using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Rocket squares are specials that fire small rockets. One that was hit stays on its cell until the board has fallen;
/// then all of them fire together.
/// </summary>
public sealed class RocketSquares : BoardPart
{
    // Stars follow from this: "LevelWorkshop --tune" finds them anew.
    private const int PointsForSquare = 100;

    /// <summary>Name of the part that a rocket square shows in place of its own picture.</summary>
    internal const string FigureName = "RocketSquareLook";

    /// <summary>Squares that a colour bomb has made. They fire a single rocket.</summary>
    private readonly HashSet<SceneObject> singleRocketSquares = [];

    /// <summary>Squares that were hit since the board fell last.</summary>
    private readonly List<SceneObject> readySquares = [];

    /// <summary>Gives a new square its look. One without a colour gets a colour of the level.</summary>
    internal void ApplyLook(SceneObject piece, bool firesSingleRocket)
    {
        var ownColour = piece.Colour();
        var colour = ownColour == 0 ? Chance.Pick(Board.ColourBag.Colours) : ownColour;
        Recolour(piece, colour);
        if (firesSingleRocket)
            singleRocketSquares.Add(piece);
        else
            singleRocketSquares.Remove(piece);
        ShowPicture(piece, isShown: false);
        ResetPieceScale(piece);

        // The templates of the looks end with the colour: Sqm_1 to Sqm_7, and SqmR_1 to SqmR_7.
        var template = firesSingleRocket ? "Prefabs/GamePlay/SqmR_" : "Prefabs/GamePlay/Sqm_";
        var look = AddPart(piece, template + FormatNumber(colour), FigureName, place: null);
        if (look == null)
            return;
        look.LocalScale = Vector3.One;
        Board.LiftedSpecials.LiftForAMoment(look);
    }

    /// <summary>A square was hit: it will fire with the next <see cref="Fire"/>.</summary>
    internal IEnumerator<Wait> Hit(SceneObject square)
    {
        AddPoints(PointsForSquare);
        readySquares.AddOnce(square);
        yield return Wait.Frame;
    }

    /// <summary>
    /// Fires all squares that were hit. They share a list of targets, so that none is hit twice. The squares themselves
    /// are no targets.
    /// </summary>
    internal IEnumerator<Wait> Fire()
    {
        const float untilTargetsAreQueued = Rockets.FlightTime + 0.1f;
        if (readySquares.Count == 0)
            yield break;
        List<Cell> squares = [.. readySquares.Select(Grid.FindCell).OfType<Cell>()];
        // More than are needed, if a square is gone or fires a single rocket. What is left over is not struck.
        var rockets = readySquares.Count * Board.RocketTargets.RocketsPerSquare;
        var targets = Board.RocketTargets.Pick(rockets, squares);
        readySquares.Clear();
        foreach (var square in squares)
            FireSquare(square, targets);
        yield return Wait.Seconds(untilTargetsAreQueued);
        yield return StartRoutine(ClearQueuedCells());
        Board.Rockets.AllowNextSound();
    }

    private void FireSquare(Cell cell, List<Cell> sharedTargets)
    {
        var square = cell.Piece!;
        var colour = square.Colour();
        var volley = singleRocketSquares.Contains(square) ? RocketVolley.SingleRocket : RocketVolley.FromSquare;
        // Its burst takes its place in this very frame.
        square.SetActive(false);
        ClearCell(cell, square, shrinks: false);
        ParticleSpawner.ParticlePool.Spawn("rocketbox_blast", position: cell.Tile.Position - new Vector3(0, 0.2f, 1));
        StartRoutine(Board.Rockets.FireVolley(cell, colour, sharedTargets, volley));
    }
}
