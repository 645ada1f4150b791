namespace Pelloria.Game;

/// <summary>
/// The rules that the level document sets before play: limits, objectives, schedules and weighted lists.
/// A weighted list has its ids in one list and their percentages at the same index in another.
/// </summary>
public partial class GamePlay
{
    public const string MovesMode = "Moves";
    public const string TimeMode = "Time";

    public string mode = MovesMode;

    /// <summary>Seconds left in a level played against the clock.</summary>
    public int timeCounter = -1;

    public int targetScore = -1;

    /// <summary>Scores of the first, second and third star, and where their marks stand on the bar, in percent.</summary>
    public int[] starTarget = [0, 0, 0];

    public float[] SetStarsPos = [0, 0, 0];

    /// <summary>The score at the right end of the star bar.</summary>
    public int totalStartTarget;

    /// <summary>Open objectives by <see cref="Objective"/>. Test the length: levels may list fewer than there are.</summary>
    public bool[] objectives = new bool[5];

    /// <summary>The orders by row: what (<see cref="OrderId"/>) and how many.</summary>
    public List<int> orderNo = [], orderCounts = [];

    /// <summary>Bosses; above 0 the boss has a health bar.</summary>
    public int totalBoss;

    /// <summary>Steps of the boss's health.</summary>
    public int totalBears;

    public int bossHealthCount;
    public int rocket2x2HealthValue, rocket3x3HealthValue;
    public List<int> bossAttackInterval = [];

    /// <summary>What an extra-time and an extra-moves candy give when the level says nothing.</summary>
    public string extraTime = "5", extraMove = "5";

    /// <summary>The colour whose candies have themed pictures in a themed level.</summary>
    public string ThemedCandyNo = "2";

    /// <summary>Texts of the level document by key.</summary>
    public Dictionary<string, string> CandyData = [];

    /// <summary>Stage of a level whose colours change with the moves.</summary>
    public int moveInterval = 1;

    public bool fillPrincess;

    // ---- Weighted lists ----

    public List<int> surprisePowersList = [], giftPowersList = [];
    public List<float> surprisePowersProb = [], giftPowersProb = [];

    /// <summary>What good bugs, bad bugs and spiders leave behind.</summary>
    public List<int> posBugSurprise = [], negBugSurprise = [], spiderSurprise = [];

    public List<float> posBugSurpriseProb = [], negBugSurpriseProb = [], spiderSurpriseProb = [];
    public List<int> posMysterySurprise = [], negMysterySurprise = [];
    public List<float> posMysterySurpriseProb = [], negMysterySurpriseProb = [];
    public float posMysteryProb, negMysteryProb;

    /// <summary>What a match inside a positive area makes (<see cref="PowerType"/>).</summary>
    public List<int> posAreaPowersList = [];

    public List<float> posAreaPowersProb = [];
    public List<int> PowerGeneratorPowersList = [], powerblockPowersList = [], candyBagPowersList = [];
    public List<float> PowerGeneratorPowersProb = [], powerblockPowersProb = [], candyBagPowersProb = [];
    public List<int> newRingggPowersList = [];
    public List<float> newRingggPowersProb = [];
    public List<int> bossAttacksList = [];
    public List<float> bossAttacksListProb = [];
    public List<int> IceCreamList = [], dirForMegaBlast = [];
    public List<float> IceCreamProb = [], dirForMegaBlastProb = [];

    /// <summary>The colours that the boss and the doughnut boxes ask for.</summary>
    public List<int> ColorToDisplayForBoss = [], ColorToDisplayForDC = [];

    public List<int> ColorToDisplayProbForBoss = [], ColorToDisplayProbForDC = [];
    public List<int> ColorToDisplayCountForDC = [];

    /// <summary>Targets and number of the small rockets of a rocket square.</summary>
    public List<float> SMRocketTragetProb = [];

    public int NoOFSMRocket = 2;

    // ---- Powers and counts of the objects that the level places, taken from the front as they are made ----

    public List<int> PowerGeneratorOnBoardPowersList = [], GiftPackOnBoardPowersList = [], GiftOnBoardPowersList = [];
    public List<int> ColorBlastCountList = [], ColorGeneratorCountList = [], JarCountList = [], LockCountList = [];
    public List<int> CounterObjCountList = [], CounterBigObjCountList = [], partypackCountList = [], giftCountList = [];
    public List<int> rocketAdjCountList = [], rocketDirectionList = [];
    public List<int> IceCreamFillerIntervalList = [], IceCreamFillerColumnList = [];

    /// <summary>Each entry holds several counts joined by "@".</summary>
    public List<string> ColorDiamondCountList = [];

    /// <summary>Counts by colour as the document gives them; "-1" where it gives none.</summary>
    public string normalHcCount = "-1", blueHcCount = "-1", orangeHcCount = "-1", purpleHcCount = "-1",
        yellowHcCount = "-1", greenHcCount = "-1", redHcCount = "-1", pinkHcCount = "-1", partypackCount = "-1";

    public List<string> HoneyBeeInfo = [], OnHComb_Count = [], HComb_Columns = [];
    public List<int> HoneyBee_Count = [], BeeHComb_Count = [];

    // ---- Creatures ----

    /// <summary>Moves between the appearances of good bugs, bad bugs and spiders.</summary>
    public int posBugInterval, negBugInterval, spiderInterval;

    /// <summary>Moves between two steps of the frogs; -1 is every move.</summary>
    public int rockInterval;

    /// <summary>Moves that a timer bomb starts with.</summary>
    public int bombMoves = 10;

    /// <summary>Columns that spiders keep to; empty is all.</summary>
    public List<int> SpiderMoveColumnList = [];

    public int topSpiderCounter, topSpiderInterval = 1, topSpiderAddMove, topSpiderAddCounter;
    public List<int> smallYetiMoveIntervalList = [];
    public int smallYetiCounter;
    public float yetiHealthToReduce;
    public int YetiAttackMode = -1;

    /// <summary>Directions of the jelly monsters that stand on the board at the start.</summary>
    public List<int> movingObjectOnBoardReverse = [];

    public List<int> topMovingObjId = [], topMovingObjCount = [], topMovingObjAddMove = [], topMovingObjAddCounter = [];
    public List<string> topMovingObjInterval = [];
    public List<int> bottomMovingObjId = [], bottomMovingObjCount = [], bottomMovingObjAddMove = [],
        bottomMovingObjAddCounter = [];

    public List<string> bottomMovingObjInterval = [];

    // ---- Conveyors ----

    /// <summary>1: conveyors run by seconds, 0: by moves, -1: not set.</summary>
    public int MovingMode = -1;

    public int moveTimeCounter;
    public List<int> swipeRowId = [], swipeRowDirection = [], swipeRowInterval = [];
    public List<int> swipeColId = [], swipeColDirection = [], swipeColInterval = [];
}
