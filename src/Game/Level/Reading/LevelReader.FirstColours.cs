using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Gives every cell its first colour, so that the board does not begin with matches.</summary>
public partial class LevelReader
{
    /// <summary>
    /// Cells that must not all have a cell's colour: the offsets (rows, columns) of the lines of three and of the squares
    /// that it belongs to.
    /// </summary>
    private static readonly (int Row, int Column)[][] Matches =
    [
        [(0, -1), (0, -2)], [(-1, 0), (-2, 0)], [(0, 1), (0, 2)], [(1, 0), (2, 0)], [(0, -1), (0, 1)], [(-1, 0), (1, 0)],
        [(-1, -1), (-1, 0), (0, -1)], [(-1, 1), (-1, 0), (0, 1)], [(1, 1), (1, 0), (0, 1)], [(1, -1), (1, 0), (0, -1)],
    ];

    public void RandomCandyCheck()
    {
        var colours = Board.ColourBag.ColorComb;
        RandomCandySeed = new int[Board.Grid.ColumnCount * Board.Grid.RowCount];
        foreach (var (i, cells) in CellsOfColours.Index()) Give(cells, i + 1);
        foreach (var (cell, colour) in laterColours) Give([cell], colour);

        List<int> rest = [.. colours];
        foreach (var group in (List<int>[])[sameCandy1, sameCandy2, sameCandy3])
            Give(group, rest.Count > 0 ? rest.GetRandom(true) : colours[0]);

        for (var cell = 0; cell < RandomCandySeed.Length; cell++)
            if (RandomCandySeed[cell] == 0) AssignCandyAtBlockIndex(cell);
    }

    /// <summary>Deals the colours again while nothing can be moved: nobody has seen the board yet. Colours from the document stay.</summary>
    public void EnsureMove()
    {
        const int mostDeals = 50;
        var search = MatchIndicator.instance;
        if (search == null) return;
        search.initPossibleMoveChecker();
        search.FindMoves();
        if (search.HasMove) return;

        HashSet<int> coloured = [.. candy1, .. candy2, .. candy3, .. candy4, .. candy5, .. candy6, .. candy7, .. sameCandy1, .. sameCandy2, .. sameCandy3, .. laterColours.Select(later => later.Cell)];
        List<(int Place, SceneObject Candy)> dealt = [];
        foreach (var cell in Board.Grid)
        {
            var place = cell._RowID * Board.Grid.ColumnCount + cell._ColumnID;
            if (cell._Candy == null) continue;
            if (cell._Candy.IsKind(ObjectKind.Candy) && !coloured.Contains(place)) dealt.Add((place, cell._Candy));
            else RandomCandySeed[place] = cell._Candy.Colour();
        }

        for (var deal = 0; deal < mostDeals && !search.HasMove; deal++)
        {
            foreach (var (place, _) in dealt) RandomCandySeed[place] = 0;
            foreach (var (place, candy) in dealt)
            {
                AssignCandyAtBlockIndex(place);
                Board.changeCandyColor(candy, RandomCandySeed[place], false);
            }

            search.FindMoves();
        }
    }

    /// <summary>
    /// Takes the colour of the next spare candy that makes no match. Cells are compared in one long row: the last cell of a
    /// row and the first of the next count as neighbours.
    /// </summary>
    public void AssignCandyAtBlockIndex(int cell)
    {
        var pool = Board.SpareSweets.All;
        do
        {
            // After one round through the pool it begins anew.
            continueLoop = index < pool.Count - 2;
            index = continueLoop ? index + 1 : 0;
            RandomCandySeed[cell] = pool[index].Colour();
        }
        while (continueLoop && (MakesMatch(cell)
            || !isAvailableInGarbaseRoot(RandomCandySeed[cell].ToString(CultureInfo.InvariantCulture))));

        // The first candy of the new round was taken unchecked, but no board may begin with a match.
        if (!continueLoop && MakesMatch(cell) && Board.ColourBag.ColorComb.Find(colour => !MakesMatch(cell, colour)) is > 0 and var other) RandomCandySeed[cell] = other;
    }

    /// <summary>Whether a spare candy of this colour hangs in the pool.</summary>
    public bool isAvailableInGarbaseRoot(string colour)
    {
        if (Level._GarbaseRoot == null) return false;
        foreach (var candy in Level._GarbaseRoot.Children)
            if (candy.Name.AsSpan().StartsWith(BoardObject.CandyPrefix) && candy.Name.AsSpan(BoardObject.CandyPrefix.Length).StartsWith(colour))
                return true;
        return false;
    }

    private bool MakesMatch(int cell) => MakesMatch(cell, RandomCandySeed[cell]);

    private bool MakesMatch(int cell, int colour) =>
        Array.Exists(Matches, match => Array.TrueForAll(match, other => IsColour(cell + other.Row * Board.Grid.ColumnCount + other.Column, colour)));

    private bool IsColour(int cell, int colour) => cell >= 0 && cell < RandomCandySeed.Length && RandomCandySeed[cell] == colour;

    private void Give(List<int> cells, int colour)
    {
        foreach (var cell in cells)
            if (cell < RandomCandySeed.Length) RandomCandySeed[cell] = colour;
    }
}
