using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Flowers ripen to cookie dolls, which are collected.</summary>
public sealed partial class Flowers : ThingOnBoard
{
    internal static Thing Row => new(HammerProof | Sweet | KeepsWebsOff | WalkedOver)
    {
        Hit = AtOnce((board, hit) => board.Flowers.Clear(hit)),
        Picture = (_, _) => "flower-1",
        Forms =
        [
            new(LevelId.Flower, "flower-1", at => at.Board.Flowers.GenerateSpObj(at.Candy, 1))
            {
                FromTop = [FromTopKind.Often(FromTopId.Flower) with { Fits = at => at.Board.Flowers.CanEnter(at.Cell, FromTopId.Flower) }],
            },
        ],
    };

    internal static Thing DollRow => new(Sweet | WalkedOver)
    {
        Hit = AtOnce((board, hit) => board.Flowers.Clear(hit)),
        Picture = (_, _) => DollPicture,
        Forms =
        [
            new(LevelId.CookieDoll, DollPicture, at => at.Board.Flowers.GenerateSpObj(at.Candy, 2))
            {
                FromTop = [FromTopKind.Often(FromTopId.CookieDoll) with { Fits = at => at.Board.Flowers.CanEnter(at.Cell, FromTopId.CookieDoll) }],
            },
        ],
    };

    /// <summary>The text beside their goal that says how many are left.</summary>
    internal static BoardText Text => board => ref board.Flowers.spObjText;

    private const string DollPicture = "flower-2", RipeDoll = "flower-3", DollMarker = ",spObj2";

    internal readonly List<int> CookieEntryColumns = [];

    /// <summary>Dolls still to collect.</summary>
    public int spObjCounter;

    private TextView? spObjText;

    internal void SetGoal(int dolls, List<int> entryColumns)
    {
        spObjCounter = dolls;
        CookieEntryColumns.AddRange(entryColumns);
    }

    private bool CanEnter(BlockManager cell, int id) => !Board.FromTop.HasCounts(id) || CookieEntryColumns.Contains(cell._ColumnID);

    /// <param name="objType">1 a bud, 2 an open flower.</param>
    private void GenerateSpObj(SceneObject Candy, int objType)
    {
        if (objType is 1 or 2)
        {
            SetPicture(Candy, "flower-" + Digits(objType));
            Candy.Name = NameOfFirstColour(",spObj" + Digits(objType));
            Candy.SetKind(objType == 1 ? ObjectKind.Flower : ObjectKind.CookieDoll);
        }

        setCandyScale(Candy);
    }

    internal static bool IsOn(BlockManager cell) =>
        HoldsKind(cell, ObjectKind.Flower) || HoldsKind(cell, ObjectKind.CookieDoll);

    private void Clear(ObjectHit hit)
    {
        Board.Sweets.UpdateCandyCounter(hit.Cell, false);
        Board.Sweets.UpdateNewCandyCounter(hit.Cell);
        StartClip(GamePlaySounds.instance.cookieBreak);
        changeCandyColor(hit.Candy, Board.getCandyAsPerProb(), true);
        ClearCell(hit.Cell, hit.Candy);
    }

    /// <summary>The match flies into the flower, which becomes a cookie doll; a long one makes a second doll.</summary>
    /// <param name="isCrossing">Two lines that cross make a second doll as well.</param>
    internal void Ripen(BlockManager flower, List<BlockManager> group, bool isCrossing = false)
    {
        const int longMatch = 4;
        Board.MatchResolver.CollectCandiesToOneBlock(group, flower);
        var second = isCrossing || group.Count >= longMatch ? group[0] : null;
        ConvertToCookieDoll(flower, second);
        if (second is not null) group.Remove(second);
    }

    /// <summary>Makes dolls of a flower and, after a large match, of one of its candies.</summary>
    internal void ConvertToCookieDoll(BlockManager FirstBlock, BlockManager? SecondBlock)
    {
        if (FirstBlock._Candy != null)
            ParticleSpawner.ParticlePool.Spawn("cream man blst", position: FirstBlock._Candy.Position - Vector3.UnitZ);
        MakeDoll(FirstBlock);
        if (SecondBlock is not null) MakeDoll(SecondBlock);
    }

    private void MakeDoll(BlockManager cell)
    {
        var candy = cell._Candy;
        if (candy == null) return;
        var colour = Board.ColourBag.ColorComb[0];
        candy.Name = BoardObject.CandyPrefix + Digits(colour) + DollMarker;
        candy.SetKind(ObjectKind.CookieDoll);
        SetPicture(candy, DollPicture);
        // A candy that flew into the flower was switched off.
        ShowPicture(candy);
        Board.affectedBlock.Add(cell);
        Board.DowngradeBlockEnergy(cell, checkForAdjacent: true, fromSwap: true);
    }

    internal void MatchDoll(BlockManager doll, List<BlockManager> group, List<BlockManager> all)
    {
        if (all.TrueForAll(cell => cell.IsPlayable || !HoldsKind(cell, ObjectKind.CookieDoll)))
        {
            Board.MatchResolver.CollectCandiesToOneBlock(all, doll);
            CollectDoll(doll);
            return;
        }

        // A doll under a cover has to be freed first.
        doll._Candy!.Require<sp2dSprite>().SetSprite(RipeDoll);
        group.Add(doll);
        Board.DowngradeBlockEnergy(doll, checkForAdjacent: true, fromSwap: true);
    }

    /// <param name="inspected">Dolls among these must be free, or this one is not collected yet.</param>
    internal void MatchFallenDoll(BlockManager doll, List<List<BlockManager>> groups, List<BlockManager> inspected)
    {
        doll._Candy!.Require<sp2dSprite>().SetSprite(RipeDoll);
        if (inspected.TrueForAll(cell => cell.IsPlayable || !HoldsKind(cell, ObjectKind.CookieDoll)))
        {
            foreach (var group in groups) Board.MatchResolver.CollectCandiesToOneBlock(group, doll);
            StartRoutine(collectSPObj(doll._Candy!));
        }
        else inspected.Add(doll);

        Board.DowngradeBlockEnergy(doll, checkForAdjacent: true, fromSwap: true);
    }

    internal void CollectDoll(BlockManager doll)
    {
        doll._Candy!.Require<sp2dSprite>().SetSprite(RipeDoll);
        StartRoutine(collectSPObj(doll._Candy!));
        Board.DowngradeBlockEnergy(doll, checkForAdjacent: true, fromSwap: true);
    }

    public void updateSpObjTxt()
    {
        spObjCounter = Math.Max(spObjCounter, 0);
        Goals.ShowNumber(spObjText, spObjCounter);
        if (spObjCounter > 0) return;
        Board.Goals.Meet(Objective.SpecialObjects);
        Board.Goals.TickRow(spObjText);
        StartRoutine(Board.CloseIfWon());
    }
}
