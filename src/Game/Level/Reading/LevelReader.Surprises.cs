/*
 * Copies the settings for bug surprises and boss attacks from the document to fields of the board.
 * Each kind has a list of choices and a list of chances beside it, matched by position. Further
 * numbers are read only if the list they belong to is there.
 */
namespace Pelloria.Game;

/// <summary>What bugs leave behind, and what the boss does.</summary>
public partial class LevelReader
{
    private const int SmallYetiAttack = 3;
    /// <summary>
    /// Stands in for each interval that the document doesn't give.
    /// </summary>
    private const int YetiInterval = 5;

    private static readonly string[] Colours = ["normal", "blue", "orange", "purple", "yellow", "green", "red", "pink"];

    private void ReadBugSurprises()
    {
        var board = Board;
        // The names are built from the colours, such as "blueMoveCount" or "redGiftCount". A name
        // the document lacks leaves its entry in CandyData untouched.
        if (ReadChances("PosBugSurprise", ref board.posBugSurprise, ref board.posBugSurpriseProb))
        {
            // The counts of honey jars are fields of their own and have been read with those of the board's objects.
            foreach (var name in Colours.Select(colour => colour + "MoveCount").Append("partypackCount")
                .Concat(Colours.Select(colour => colour + "GiftCount")).Concat(Colours.Select(colour => colour + "TimeCount")))
                if (document.Has(name)) board.CandyData[name] = document.Text(name);
        }

        ReadChances("NegBugSurprise", ref board.negBugSurprise, ref board.negBugSurpriseProb);
    }

    private void ReadBossAttacks()
    {
        var board = Board;
        // The boss2 list wins if both are there, and its chances are then read under the same name
        // with "Prob" added.
        var name = document.Has("boss2AttacksList") ? "boss2AttacksList" : "bossAttacksList";
        if (!document.Has(name)) return;
        board.bossAttacksList = document.Ints(name);
        board.bossAttacksListProb = document.Numbers(name + "Prob");
        if (board.bossAttacksList.Contains(SmallYetiAttack))
        {
            if (document.Has("smallYetiMoveCount"))
            {
                // The first percentage is also the number of yetis.
                var yetis = board.bossAttacksListProb[0];
                var intervals = document.Texts("smallYetiMoveCount");
                board.smallYetiCounter = (int)yetis;
                // With 3 yetis and the intervals 4 and 6, the list gets 4, 6 and 5.
                for (var i = 0; i < yetis; i++)
                    board.smallYetiMoveIntervalList.Add(i < intervals.Count ? LevelDocument.Int("smallYetiMoveCount", intervals[i]) : YetiInterval);
            }

            if (document.Has("yetiHealthToReduce")) board.yetiHealthToReduce = document.Number("yetiHealthToReduce");
        }

        // Comes last, so that the number of yetis above is taken from the chances as the document
        // gives them.
        LevelDocument.Complete(board.bossAttacksListProb);
    }
}
