using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Sweets that carry a bomb, seconds or moves.</summary>
public sealed class TimesAndMoves : ThingOnBoard
{
    internal static Thing TimerBombRow => new(HammerProof | Sweet | BombPartner | Taken)
    {
        Hit = AtOnce((board, hit) => board.TimesAndMoves.ClearTimerBomb(hit)),
        Picture = Coloured("_Timer"),
        Forms =
        [
            new(Form.NotInRows, "", at =>
            {
                at.Board.TimesAndMoves.bombMoves = at.Count ?? at.Board.TimesAndMoves.bombMoves;
                at.Board.TimesAndMoves.GenerateBomb(at.Candy);
            }),
        ],
    };

    internal static Thing ExtraTimeRow => new(HammerProof | Sweet | BombPartner | Taken)
    {
        Hit = AtOnce((board, hit) => board.TimesAndMoves.ClearExtraTime(hit)),
        Picture = Coloured("_Fish_Time"),
        Forms = [new(LevelId.ExtraTime, "Candy_6_Fish_Time", at => at.Board.TimesAndMoves.GenerateTimeAddCandy(at.Candy, ""))],
    };

    internal static Thing ExtraMovesRow => new(HammerProof | Sweet | BombPartner | Taken)
    {
        Hit = AtOnce((board, hit) => board.TimesAndMoves.ClearExtraMoves(hit)),
        Picture = Coloured("_Fish_Moves"),
        Forms =
        [
            new(LevelId.ExtraMoves, "Candy_6_Fish_Moves", at => at.Board.TimesAndMoves.GenerateMovesAddCandy(at.Candy, ""))
            {
                FromTop = [FromTopKind.One(FromTopId.ExtraMoves)],
            },
        ],
    };

    /// <summary>In a level against the clock a move is worth so many seconds.</summary>
    internal const int SecondsPerMove = 3;

    /// <summary>What a clock and an extra-moves sweet give when the level says nothing.</summary>
    internal string extraTime = "5", extraMove = "5";

    /// <summary>Moves that a timer bomb starts with.</summary>
    private int bombMoves = 10;

    /// <summary>The numbers on the timer bombs.</summary>
    private readonly List<SceneObject> allBombCounter = [];

    internal void Read(LevelDocument level)
    {
        bombMoves = level.Int("BombCounter", 0);
        extraTime = level.Text("TimeAddValue", extraTime);
        extraMove = level.Text("MoveAddValue", extraMove);
    }

    /// <param name="time">What it gives; empty or -1 is what the level says.</param>
    private void GenerateTimeAddCandy(SceneObject Candy, string time)
    {
        var number = AddNumber(Candy, "+" + (time is "" or CountFromLevel ? extraTime : time), 0.85f, new Vector3(0.12f, -0.17f, -0.1f),
            new Color(0.92f, 0.17f, 0.32f)).Require<TextView>();
        number.Object.Name = ShownNumber;
        (number.OutlineWidth, number.OutlineColor) = (0.22f, Color.White);
        Candy.SetKind(ObjectKind.ExtraTime);
    }

    /// <param name="moves">What it gives; empty or -1 is what the level says.</param>
    private void GenerateMovesAddCandy(SceneObject Candy, string moves)
    {
        Board.Specials.DressExtraMoves(Candy, moves is "" or CountFromLevel ? extraMove : moves);
        Candy.SetKind(ObjectKind.ExtraMoves);
    }

    /// <summary>A sweet with a fuse. No level places one.</summary>
    private void GenerateBomb(SceneObject Candy)
    {
        var number = Goals.ShowNumber(Candy, Digits(bombMoves), new Vector3(0, -0.03f, -0.1f));
        allBombCounter.Add(number.Object);
        SetPicture(Candy, Candy.PlainName() + "_Timer");
        Candy.SetKind(ObjectKind.TimerBomb);
        setCandyScale(Candy);
    }

    /// <summary>Timer bombs count the moves down.</summary>
    internal void CheckForBomb()
    {
        if (bombMoves == 0) return;
        foreach (var number in allBombCounter.ToList())
        {
            if (number == null || number.Get<TextView>() is not { } text) continue;
            var left = text.Text.TryParseInt(0) - 1;
            text.Text = Digits(left);
            if (left != 0) continue;
            if (Board.Goals.AreObjectivesMet()) Board.CloseBoardForWin(lockOrientation: true);
            else Board.Lose();
        }
    }

    private void ClearTimerBomb(ObjectHit hit)
    {
        foreach (var part in hit.Candy.Children)
            if (RemoveFuse(part)) Destroy(part);
        ShowSplash(hit.Candy);
        ClearCell(hit.Cell, hit.Candy);
    }

    /// <returns>Whether it was one.</returns>
    internal bool RemoveFuse(SceneObject part) => allBombCounter.Remove(part);

    private void ClearExtraTime(ObjectHit hit)
    {
        if (Board.LevelClock.AddTime(extraTime.TryParseInt(0))) SendToClock(hit.Candy.Find(ShownNumber));
        ShowSplash(hit.Candy);
        ClearCell(hit.Cell, hit.Candy);
    }

    /// <summary>The seconds count already: their number only shows where they go.</summary>
    private void SendToClock(SceneObject? number)
    {
        var clock = GamePlayUI.instance == null ? null : GamePlayUI.instance.txtMoves;
        if (number == null || clock == null) return;
        number.SetParent(Object);
        number.Position = number.Position with { Z = FlightDepth };
        number.SetLayer(FlightLayer, withChildren: true);
        Tween.ScaleTo(number, new Vector3(1.8f, 1.8f, 1), 0.3f);
        number.DoMove(clock.Object.Position with { Z = FlightDepth }, 0.5f).SetEase(Ease.Linear).OnComplete(() =>
        {
            clock.Object.DoPunchScale(new Vector3(0.25f), 0.3f);
            Destroy(number);
        });
    }

    /// <summary>A copy carries the moves to their text.</summary>
    private void ClearExtraMoves(ObjectHit hit)
    {
        var text = hit.Candy.TextOf(ShownNumber);
        var moves = text == null || text.Text.Length < 2 ? extraMove : text.Text[1..];
        var flying = Board.GoalFlights.Fly(hit, "_Fish_Moves");
        if (flying != null)
        {
            flying.Tag = moves;
            InTheAir.Add(flying);
            var target = GamePlayUI.instance == null ? null : GamePlayUI.instance.txtMoves;
            if (target == null) StartRoutine(destroyCandiesForMove(flying));
            else Board.GoalFlights.FlyTo(flying, target.Object, () => StartRoutine(destroyCandiesForMove(flying)));
        }

        ClearCell(hit.Cell, hit.Candy);
    }

    /// <summary>Credits the moves that an object has brought, and gives it back.</summary>
    private IEnumerator<Wait> destroyCandiesForMove(SceneObject candy)
    {
        InTheAir.Land(candy);
        if (!Board.gameOver && !gameComplete && !Board.askedOnce) CreditMoves(candy.TagNumber());
        Tween.ScaleTo(candy, new TweenArgs { Scale = new Vector3(0, 0, 1), Time = 0.5f, Ease = Ease.Linear });
        yield return Wait.Seconds(0.55f);
        if (candy == null) yield break;
        candy.LocalScale = Vector3.One;
        ParticleSpawner.ParticlePool.Despawn(candy);
    }

    /// <summary>Extra moves, wherever they come from. Against the clock they are seconds.</summary>
    public void CreditMoves(int moves)
    {
        if (Board.LevelClock.IsTimed)
        {
            Board.LevelClock.AddTime(moves * SecondsPerMove);
            return;
        }

        var screen = GamePlayUI.instance;
        if (screen == null) return;
        screen.moveCount += moves;
        screen.totalMoves += moves;
        Board.Boss.NoteNewMoves(moves);
        // A move that is under way is off the number already; the last one has sent the panels away.
        var shown = ClosingSequence.ShownMoves(screen);
        screen.updateMovesCountText(shown + moves, true);
        if (shown == 0) screen.UpdateBottomPanelPosition();
        if (screen.moveCount > 5) Object.ShowPart("GamePlayUI/StarBar/turn activate effect Loop", false);
    }
}
