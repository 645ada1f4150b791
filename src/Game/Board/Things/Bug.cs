using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Good and bad bugs, and the eggs they hatch from. Spiders are of the same kind and have a file of their own.</summary>
public partial class GamePlay
{
    private static Thing BugRow => new(TakenByBlasts | Stays | HoldsIceBags | HitOnItsCell | HitAcrossStick
        | KeepsWebsOff | KeepsFrogsOff | KeepsStonesOff | WalkedOver)
    {
        HitAnywhere = AtOnce((board, hit) => board.case18(hit.Cell, hit.Candy, 0)),
        Forms =
        [
            new(LevelId.GoodBug, "bugPositive", at => at.Board.GenerateBug(at.Candy, GoodBug, false)),
            new(LevelId.BadBug, "devil-body", at => at.Board.GenerateBug(at.Candy, BadBug, false)) { Written = BadBug },
            new(LevelId.Spider, "spider-body", at => at.Board.GenerateBug(at.Candy, SpiderBug, false)) { Written = SpiderBug },
        ],
        Orders = [new(OrderId.GoodBug, "bugPositive", board => ref board.bugPosCounter, board => ref board.bugPosTxt) { Placed = level => level.Things(LevelId.GoodBug) }],
    };

    private static Thing EggRow => new(HammerProof | Swapped | MatchedAfterSwap | PlainForBlasts | TakenByBlasts | HitOnItsCell
        | HitAcrossStick | RocketObstacle | KeepsFrogsOff | KeepsStonesOff)
    {
        HitAnywhere = AtOnce((board, hit) => board.case19(hit.Cell, hit.Candy)),
        Forms =
        [
            new(LevelId.GoodEgg, "positive-egg", at => at.Board.GenerateEgg(at.Candy, GoodBug))
            {
                FromTop = [FromTopKind.One(FromTopId.GoodEgg) with { Pieces = FromTopKind.Counter.First }],
            },
            new(LevelId.BadEgg, "negative-egg", at => at.Board.GenerateEgg(at.Candy, BadBug)) { Written = BadBug },
        ],
    };

    private IEnumerator<Wait> MoveBugs()
    {
        const int all = -1, good = 1, bad = 0;
        if (posBugInterval == 0 && negBugInterval == 0) yield break;
        var which = posBugInterval == 0 ? bad : negBugInterval == 0 ? good : all;
        yield return StartRoutine(MoveBug(which));
        MoveBugWings(which);
    }

    public bool angelMoveSoundPlayed, devilMoveSoundPlayed;

    [PerMove]
    public List<SceneObject> affectedEggInThisMove = [];

    public List<SceneObject> eggContainer = [], bugContainer = [], bugsNotToReset = [];
    public int bugPosCounter, bugNegCounter;
    public TextView? bugPosTxt;

    /// <summary>Moves between two of the good and the bad ones.</summary>
    public int posBugInterval, negBugInterval;

    private const int BadBug = 0, GoodBug = 1, SpiderBug = 2;

    /// <param name="type">0 a bad bug, 1 a good one, 2 a spider.</param>
    public void GenerateBug(SceneObject Candy, int type, bool fromEgg)
    {
        Remember(Candy, CreatureType, type);
        Remember(Candy, "moveCounter", 0);
        Remember(Candy, Damage, 0);
        Remember(Candy, Countdown, type switch { BadBug => negBugInterval, GoodBug => posBugInterval, _ => 0 });
        switch (type)
        {
            case BadBug:
                HatchBadBug(Dress(Candy, "Popups/Devil", "Devil", new Vector3(0, 0, -2)));
                Candy.Name += ",bugN";
                break;
            case GoodBug:
                HatchGoodBug(Dress(Candy, "GamePlay/GamePlay/objects/Positve_area/Positive_bug", "Angle", new Vector3(0, 0, -2)), fromEgg);
                Candy.Name += ",bugP";
                break;
            case SpiderBug:
                Dress(Candy, "GamePlay/SpiderObject", "SpiderObject", new Vector3(0, 0, -1.01f));
                Candy.Name += ",spider";
                spiderContainer.Add(Candy);
                break;
        }

        Candy.SetKind(ObjectKind.Bug);
        bugContainer.Add(Candy);
    }

    private static void HatchBadBug(SceneObject? look)
    {
        if (look == null) return;
        foreach (var part in (string[])["negative bug animation", "devil egg break"]) look.ShowPart(part, true);
        foreach (var part in (string[])["egg", "body/eggshell", "body/UpperPart"]) look.ShowPart(part, false);
    }

    private void HatchGoodBug(SceneObject? look, bool fromEgg)
    {
        if (look == null) return;
        if (fromEgg) look.ShowPart("angel egg break", true);
        else look.RemovePart("angel egg break");
        if (posBugInterval == 1) StartRoutine(wakeUp(GoodBug, look));
    }

    public IEnumerator<Wait> wakeUp(int id, SceneObject g)
    {
        yield return Wait.Seconds(0.5f);
        if (id == GoodBug) Trigger(g, "parent", "wakeup");
        else Trigger(g, "negative bug animation", "ReadytoFly");
    }

    /// <param name="type">0 a bad bug's egg, else a good one's.</param>
    public void GenerateEgg(SceneObject Candy, int type)
    {
        var isGood = type != BadBug;
        Remember(Candy, CreatureType, isGood ? GoodBug : BadBug);
        Remember(Candy, Damage, 0);
        var look = isGood ? "Angle" : "Devil";
        ShowOwnPicture(Candy, false);
        AddPart(Candy, "Popups/" + look, look, Vector3.Zero);
        Candy.Name += isGood ? ",eggP" : ",eggN";
        Candy.SetKind(ObjectKind.Egg);
        eggContainer.Add(Candy);
    }

    // ---- Hits ----

    /// <summary>Dies of two hits, in one move or in two that follow each other.</summary>
    public void case18(BlockManager b, SceneObject _Candy, int dir)
    {
        var (type, damage) = (_Candy.CountOf(CreatureType) ?? BadBug, (_Candy.CountOf(Damage) ?? 0) + 1);
        _Candy.SetCount(Damage, damage);
        StartClip(GamePlaySounds.instance.goodBugHitSound, limit: true);
        affectedEggInThisMove.AddOnce(_Candy);
        if (damage > 1)
        {
            StartRoutine(bugKill(b, type));
            ClearCell(b, _Candy, shrinks: false);
            bugContainer.Remove(_Candy);
            if (type == GoodBug) bugPosCounter++;
            else if (type == BadBug) bugNegCounter++;
            else if (spiderContainer.Remove(_Candy)) spiderKilledInSingleMove++;
            return;
        }

        bugsNotToReset.AddOnce(_Candy);
        switch (type)
        {
            case SpiderBug:
                if (SpiderIn(_Candy) is var spider && spider != null) spider.spiderHitAnim();
                AddPoints(1000, b);
                break;
            case GoodBug:
                _Candy.ShowPart("Angle/parent/bug_glow_red", true);
                break;
            default:
                HurtBadBug(_Candy.Find(BadBugFigure));
                break;
        }
    }

    private static void HurtBadBug(SceneObject? figure)
    {
        if (figure == null) return;
        var isAsleep = figure.Find("negative Zzz") is { ActiveSelf: true };
        if (figure.Find(isAsleep ? "sleepHit" : "awakHit") is { } face && face.Get<SpriteView>() is var flash && flash != null)
        {
            flash.Color = Color.White;
            flash.DoFade(0, 0.3f).SetDelay(0.21f).SetEase(Ease.Linear);
        }

        figure.ShowPart("bulb1", false);
        figure.ShowPart("bulb2", true);
    }

    /// <summary>The second hit lets a bug out.</summary>
    public void case19(BlockManager b, SceneObject _Candy)
    {
        var (type, damage) = (_Candy.CountOf(CreatureType) ?? BadBug, (_Candy.CountOf(Damage) ?? 0) + 1);
        _Candy.SetCount(Damage, damage);
        affectedEggInThisMove.AddOnce(_Candy);
        var sounds = GamePlaySounds.instance;
        if (damage > 1)
        {
            if (type == GoodBug) StartClip(sounds.goodEggFullRemove, limit: true);
            _Candy.Name = _Candy.PlainName();
            foreach (var part in _Candy.Children) Destroy(part);
            GenerateBug(_Candy, type, true);
            return;
        }

        eggContainer.Remove(_Candy);
        if (type != GoodBug || _Candy.Find("Angle") is not { } egg) return;
        StartClip(sounds.goodEggUpPartRemove, limit: true);
        egg.ShowPart("eggFull", false);
        egg.ShowPart("eggHalf", true);
        if (egg.Find("positive-egg shell") is not { } shell) return;
        shell.SetParent(Object);
        shell.SetActive(true);
        shell.DoMove(shell.Position + new Vector3(0.4f, 0.8f, 0), 0.5f);
        shell.DoScale(0, 0.5f).SetEase(Ease.InSine);
        Destroy(shell, 0.6f);
    }

    /// <summary>A beaten creature leaves the board for good.</summary>
    public IEnumerator<Wait> bugKill(BlockManager b, int type)
    {
        yield return Wait.Seconds(0.15f);
        var template = type switch { BadBug => "DevilSmall", GoodBug => "Positive_bug_small", _ => "SpiderSmall" };
        var figure = Templates.Load("Prefabs/GamePlay/" + template)?.Spawn(Object);
        if (figure == null) yield break;
        var place = b._Block.Position with { Z = -7.5f };
        figure.Position = place;
        switch (type)
        {
            case SpiderBug:
                if (spiderSounds.instance != null) StartClip(spiderSounds.instance.spiderDeath);
                yield return Wait.Seconds(1.5f);
                destroyBug(figure);
                break;
            case GoodBug:
                var half = TotalColumnCount / 2;
                var goesRight = b._ColumnID != half ? b._ColumnID < half : TotalColumnCount % 2 == 0 || Chance.Range(0, 2) == 0;
                figure.DoPath([place + new Vector3(0, 3, 0), new Vector3(goesRight ? 10 : -10, 10, place.Z)], 4).SetEase(Ease.OutSine)
                    .OnComplete(() => destroyBug(figure));
                break;
            default:
                figure.ShowPart("negative-demon-fly", true);
                figure.DoScale(1.3f, 0.5f).SetEase(Ease.Linear);
                figure.DoMoveY(place.Y + 0.6f, 0.4f).SetEase(Ease.Linear);
                yield return Wait.Seconds(0.4f);
                if (figure != null) figure.DoMoveY(-10, 1.5f).SetEase(Ease.InCubic).OnComplete(() => destroyBug(figure));
                break;
        }
    }

    public void destroyBug(SceneObject? g) => Destroy(g);

    /// <summary>A creature that was hit only once feels well again.</summary>
    private IEnumerator<Wait> resetBugBulb(int type, SceneObject bug)
    {
        switch (type)
        {
            case SpiderBug:
                if (SpiderIn(bug) is var spider && spider != null) spider.resetSpiderHealth();
                yield break;
            case GoodBug:
                bug.ShowPart("Angle/parent/bug_glow_red", false);
                yield break;
        }

        if (bug.Find(BadBugFigure) is not { } figure) yield break;
        var cure = AddPart(figure, "Particles/Prefabs/relife bug", "relife bug", new Vector3(0, -0.3f, -0.2f));
        yield return Wait.Seconds(0.8f);
        if (figure == null) yield break;
        figure.ShowPart("bulb1", true);
        figure.ShowPart("bulb2", false);
        yield return Wait.Seconds(0.3f);
        Destroy(cure);
    }

    // ---- After a move ----

    private const string CreatureType = "type", Damage = "damage", Countdown = "counter", BadBugFigure = "Devil/negative bug animation";

    /// <param name="mode">1 good bugs, 0 bad ones, -1 all.</param>
    private IEnumerator<Wait> MoveBug(int mode)
    {
        const int all = -1;
        List<BlockManager> due = [];
        foreach (var cell in _BlockList.SelectMany(row => row))
        {
            // Under snow they keep their countdown.
            if (cell._BlockType == CellCode.Snow || !HoldsKind(cell, ObjectKind.Bug)) continue;
            var type = cell._Candy!.CountOf(CreatureType);
            if (type is not (BadBug or GoodBug)) continue;
            var left = (cell._Candy!.CountOf(Countdown) ?? 0) - 1;
            cell._Candy!.SetCount(Countdown, left > 0 ? left : type == GoodBug ? posBugInterval : negBugInterval);
            if (left <= 0 && (mode == all || mode == type)) due.Add(cell);
        }

        var targets = CreatureTargets();
        if (due.Count == 0 || targets.Count < due.Count) yield break;
        ShuffleGenericList(due);
        ShuffleGenericList(targets);
        for (var i = 0; i < due.Count; i++) StartRoutine(SwipeBug(due[i], targets[i]));
        yield return Wait.Seconds(0.74f);
        devilMoveSoundPlayed = false;
        yield return StartRoutine(UpdateMatchBlocks(0, false, 0));
        yield return StartRoutine(CheckAllAffectedColumns(true));
    }

    /// <summary>Plain sweets without jelly, row by row.</summary>
    private List<BlockManager> CreatureTargets() =>
        [.. _BlockList.SelectMany(row => row).Where(cell => cell._BlockType == CellCode.Plain && HoldsKind(cell, ObjectKind.Candy))];

    /// <summary>A creature goes to another cell, takes the place of the sweet there, and leaves a surprise behind.</summary>
    private IEnumerator<Wait> SwipeBug(BlockManager startBlock, BlockManager endBlock)
    {
        InputController.instance.DisableInput();
        var creature = startBlock._Candy!;
        var type = creature.CountOf(CreatureType) ?? BadBug;
        creature.LocalPosition = creature.LocalPosition with { Z = -0.0002f };
        var start = creature.Position;
        if (currentLevelHelpDetails is { LevelNo: GoodBugLevel } && LessonTarget(startBlock) is { } shown) endBlock = shown;

        var displaced = endBlock._Candy;
        if (displaced != null) affectedColumns.AddOnce(endBlock._ColumnID);
        startBlock._Candy = null;
        endBlock._Candy = creature;
        var isSpider = type == SpiderBug;
        if (isSpider && SpiderIn(creature) is var spider && spider != null)
        {
            spider.spiderJumpAnimations(spiderLaugh ? spiderScript.Laugh : spiderScript.JumpUp);
            yield return Wait.Seconds(spiderLaugh ? 1.5f : 0.37f);
            if (!IsAt(endBlock)) yield break;
        }

        if (isSpider) LetJump(creature, endBlock._Block.Position with { Z = creature.Position.Z });
        else creature.DoMove((Vector2)new(endBlock._Block.Position.X, endBlock._Block.Position.Y), 2).SetEase(Ease.InOutSine);
        creature.SetCount("moveCounter", (creature.CountOf("moveCounter") ?? 0) + 1);
        generateAsPerPro(startBlock, Digits(type));
        ShowTakeOff(creature, type, start);
        spiderLaugh = false;
        AddPoints(isSpider ? 500 : 150, startBlock);

        yield return Wait.Seconds(0.5f);
        affectedBlockTemp.AddOnce(startBlock);
        affectedBlockTemp.AddOnce(endBlock);
        yield return Wait.Seconds(0.3f);
        if (displaced != null) StartRoutine(RecycleThisCandy(displaced, false));
        if (!IsAt(endBlock)) yield break;
        ShowLanding(creature, type);
        yield return Wait.Seconds(1);
        if (!IsAt(endBlock)) yield break;
        creature.ShowPart("Devil/negative-demon-fly", false);
        if (isSpider) creature.LocalPosition = creature.LocalPosition with { Z = 0 };

        // Beaten meanwhile, the object may be another sweet already.
        bool IsAt(BlockManager cell) => creature != null && cell._Candy == creature && creature.IsKind(ObjectKind.Bug);
    }

    /// <summary>The lesson speaks of this cell, unless a creature is there already.</summary>
    private BlockManager? LessonTarget(BlockManager start)
    {
        var cell = _BlockList.ElementAtOrDefault(6)?.ElementAtOrDefault(3);
        return cell is null || cell == start || HoldsKind(cell, ObjectKind.Bug) ? null : cell;
    }

    private void ShowTakeOff(SceneObject creature, int type, Vector3 place)
    {
        if (type == GoodBug) ParticleSpawner.ParticlePool.Spawn("angel move", position: place with { Z = -3 });
        if (type != BadBug) return;
        if (!devilMoveSoundPlayed)
        {
            devilMoveSoundPlayed = true;
            if (spiderLaugh) ShowBadFace(creature, laughs: true);
        }

        ParticleSpawner.ParticlePool.Spawn("devil move", position: place with { Z = -6 });
        creature.ShowPart("Devil/negative-demon-fly", true);
    }

    private void ShowLanding(SceneObject creature, int type)
    {
        switch (type)
        {
            case SpiderBug:
                if (SpiderIn(creature) is var spider && spider != null) spider.spiderJumpAnimations(spiderScript.Land);
                break;
            case GoodBug:
                if (posBugInterval != 1) Trigger(creature.Find("Angle"), "parent", "sleep");
                break;
            default:
                if (negBugInterval != 1)
                {
                    creature.ShowPart("Devil/negative-demon-move", false);
                    Trigger(creature.Find("Devil"), "negative bug animation", "TransitToIdle");
                }

                ShowBadFace(creature, laughs: false);
                break;
        }
    }

    private static void ShowBadFace(SceneObject creature, bool laughs)
    {
        if (creature.Find(BadBugFigure) is not { } figure) return;
        figure.ShowPart("had-11", !laughs);
        figure.ShowPart("UpperPart_laugh", laughs);
    }

    /// <summary>Good bugs wake up one move before they go.</summary>
    private void MoveBugWings(int mode)
    {
        if (mode == BadBug) return;
        foreach (var bug in bugContainer)
            if (bug != null && bug.CountOf(Countdown) == 1 && bug.CountOf(CreatureType) == GoodBug) Trigger(bug.Find("Angle"), "parent", "wakeup");
    }

    private void ResetBugs()
    {
        foreach (var bug in bugContainer)
        {
            if (bug == null || bugsNotToReset.Contains(bug) || bug.CountOf(Damage) is not { } damage) continue;
            if (damage != 0) StartRoutine(resetBugBulb(bug.CountOf(CreatureType) ?? 0, bug));
            bug.SetCount(Damage, 0);
        }

        bugsNotToReset.Clear();
    }
}

/// <summary>What levels say of it.</summary>
public partial class LevelReader
{
    private static readonly string[] Colours = ["normal", "blue", "orange", "purple", "yellow", "green", "red", "pink"];

    private void ReadBugs()
    {
        var board = Board;
        board.posBugInterval = document.Int("posBugMove", 2);
        board.negBugInterval = document.Int("negBugMove", board.negBugInterval);
        if (ReadChances("PosBugSurprise", ref board.posBugSurprise, ref board.posBugSurpriseProb))
        {
            // The counts of honey jars are fields of their own and have been read with those of the board's objects.
            foreach (var name in Colours.Select(colour => colour + "MoveCount").Append("partypackCount")
                .Concat(Colours.Select(colour => colour + "GiftCount")).Concat(Colours.Select(colour => colour + "TimeCount")))
                if (document.Has(name)) board.CandyData[name] = document.Text(name);
        }

        ReadChances("NegBugSurprise", ref board.negBugSurprise, ref board.negBugSurpriseProb);
    }
}
