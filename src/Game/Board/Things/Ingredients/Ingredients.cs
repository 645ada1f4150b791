using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Ingredients are fruits that cannot be matched. When one has fallen to one of the <see cref="IngredientExits"/>, it
/// flies to its goal (<see cref="IngredientFlights"/>).
/// </summary>
public sealed class Ingredients : BoardThing
{
    /// <summary>
    /// The figure of an ingredient. All fruits are parts of it, and have names such as "glass3".
    /// </summary>
    internal const string FigureName = "Fish_Candy";

    /// <summary>Fruits in the template of an ingredient, from "glass1" on. One of them is shown.</summary>
    private const int FruitCount = 11;

    // Stars follow from this: "LevelWorkshop --tune" finds them anew.
    private const int PointsForHit = 2000;

    /// <summary>Columns where ingredients may enter at the top.</summary>
    internal readonly List<int> IngredientEntryColumns = [];

    /// <summary><see cref="IngredientFlights"/> takes off those that leave.</summary>
    public readonly List<SceneObject> IngredientsOnBoard = [];

    /// <summary>
    /// Numbers of the fruits that have not come yet in this round. Once all have come, the next round begins.
    /// </summary>
    private List<int> remainingFruits = [];

    /// <summary>The text beside the goal that says how many are left; null if the level has no such goal.</summary>
    internal TextView? CountText { get; set; }

    /// <summary>How many the level still asks for. One on its way to the goal is not taken off yet.</summary>
    public int IngredientsLeft { get; private set; }

    internal void Read(LevelDocument level) => IngredientsLeft = level.GetInt("Ingredient");

    internal void SetEntryColumns(List<int> columns)
    {
        IngredientEntryColumns.AddRange(columns);
        LoadSoundSet("IngredientSounds");
    }

    /// <summary>
    /// If the last ingredient has left and the level asks for more, the next one may also enter in other columns.
    /// </summary>
    private bool CanEnter(Cell cell) =>
        Board.NeededFromTop.MayMissingIngredientEnter(cell.Column) || IngredientEntryColumns.Contains(cell.Column);

    /// <summary>No fruit comes twice before all have been seen.</summary>
    public void Make(SceneObject piece)
    {
        ShowPicture(piece, isShown: false);
        var figure = AddPart(piece, "Popups/" + FigureName, FigureName, Vector3.Zero);
        if (remainingFruits.Count == 0)
            remainingFruits = [.. Enumerable.Range(1, FruitCount)];
        var fruit = Chance.Pick(remainingFruits);
        remainingFruits.Remove(fruit);
        if (figure != null)
            figure.ShowPart("glass" + FormatNumber(fruit), true);
        piece.PreventSweetMatches("Ing");
        piece.SetKind(PieceKind.Ingredient);
        IngredientsOnBoard.Add(piece);
    }

    /// <summary>One has arrived at its goal.</summary>
    internal void CountCollected()
    {
        IngredientsLeft = Math.Max(IngredientsLeft - 1, 0);
        UpdateGoal();
    }

    internal void UpdateGoal() => Board.GoalProgress.ShowLeft(Objective.Ingredients, IngredientsLeft, CountText);

    // ---- Their rules, for the board and its levels ----

    private const Trait Traits = HammerProof | Swappable | MatchedAfterSwap | PlainForBlasts | BlocksWebs | BlocksFrogs;

    internal static ThingRules Rules => new(Traits)
    {
        Hit = ThenClear((board, hit) => board.AddPoints(PointsForHit)),
        Forms =
        [
            new(LevelId.Ingredient, "Glass_02", at => at.Board.Ingredients.Make(at.Piece))
            {
                FromTop =
                [
                    FromTopKind.One(FromTopId.Ingredient) with
                    {
                        Fits = at => at.Board.Ingredients.CanEnter(at.Cell),
                    },
                ],
            },
        ],
    };
}
