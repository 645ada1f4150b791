using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The confectioner beside the board. She rests and blinks, turns to a player who waits, trembles when moves run out,
/// cheers, and is sad when they are gone. What follows an animation is decided when it ends.
/// </summary>
public sealed class GirlCharacter : Component
{
    /// <summary>Movements that go on until something happens. All are in content/animations/girl.txt.</summary>
    private const string Idle = "Idle",
        Afraid = "Af_D2",
        Sad = "Sad_Loop";

    /// <summary>Ends the names of animations that are made for wide windows.</summary>
    private const string WideForm = "_L";

    /// <summary>With fewer moves left she is afraid.</summary>
    private const int CalmingMoves = 4;

    /// <summary>Rounds of fear or sadness before she moves otherwise.</summary>
    private const int RoundsOfFear = 4;

    private const float MoveTime = 0.2f;

    public static GirlCharacter? Instance;

    [Names(NameOf.Sound)]
    public string LevelCompleteSound = "",
        SadSound = "";

    public CharacterAnimation? CharacterAnimation { get; private set; }

    /// <summary>What ends the names of her animations now: <see cref="WideForm"/> in wide windows.</summary>
    private string formEnding = "";

    /// <summary>Rounds of rest until she blinks; 0 draws a new number.</summary>
    private int roundsUntilBlink = 5;

    /// <summary>Rounds of rest since she blinked last.</summary>
    private int idleCount;

    /// <summary>Rounds of fear or sadness since she last moved otherwise.</summary>
    private int afraidCount;

    /// <summary>The level is won. From now on nothing else moves her.</summary>
    private bool isCheering;

    /// <summary>Against the clock there are no moves to worry about.</summary>
    private static int MovesLeft =>
        LevelScreen.Instance == null || LevelScreen.IsTimed ? CalmingMoves : LevelScreen.Instance!.MovesLeft;

    private string Playing => CharacterAnimation == null ? "" : CharacterAnimation.AnimationName;

    /// <summary>
    /// She also appears beside texts and in windows. Two of her would only puzzle, so one goes as the other comes.
    /// </summary>
    internal static void SetHidden(bool isHidden)
    {
        if (Instance != null)
            Instance.Object.GetOrAdd<GroupAlpha>().DoFade(isHidden ? 0 : 1, MoveTime);
    }

    /// <summary>She steps aside for a window that shows her.</summary>
    internal static void HideFor(SceneObject window)
    {
        if (window.GetAllBelow<ImageView>().Any(picture => picture.Sprite == "girl-sad" && picture.Object.ActiveInTree))
            SetHidden(true);
    }

    // ---- What the level tells her ----

    public void StartAfraidAnimation()
    {
        if (Playing.StartsWith("Af_", StringComparison.Ordinal))
            return;
        afraidCount = 0;
        Play("Af_D1");
        Queue(Afraid);
    }

    public void OnObjectiveComplete() => React(Chance.Range(0, 2) == 0 ? "Happy" : "Happy_2");

    public void OnCombination() => React("2_Powers");

    /// <summary>Once a level, however many tell her.</summary>
    public void OnLevelComplete()
    {
        if (isCheering)
            return;
        isCheering = true;
        Object.PlaySound(LevelCompleteSound);
        Play(Playing.Contains("Af_") ? "Af_To_Hurray" : "Idle_To_Hurray");
        Queue("After_Hurray");
    }

    public void OnRescue()
    {
        if (Playing.Contains("Af_To_Sad") || Playing.Contains(Sad))
            return;
        Object.PlaySound(SadSound);
        afraidCount = 0;
        CancelCalls(nameof(TurnToPlayer));
        Play("Af_To_Sad");
        Queue(Sad);
    }

    public void OnRescueComplete()
    {
        SetHidden(false);
        afraidCount = idleCount = 0;
        WaitForPlayer(7);
        Play("Sad_To_Idle");
        Queue(Idle);
    }

    // ---- What follows an animation ----

    private void OnAnimationCompleted(TrackEntry ended)
    {
        var name = ended.Name.EndsWith(WideForm, StringComparison.Ordinal)
            ? ended.Name[..^WideForm.Length]
            : ended.Name;
        switch (name)
        {
            case Idle:
                if (roundsUntilBlink == 0)
                    roundsUntilBlink = Chance.Range(5, 8);
                if (++idleCount < roundsUntilBlink)
                    break;
                roundsUntilBlink = idleCount = 0;
                Play("Idle_EB");
                break;
            case "Idle_EB" or "Idle_To_US" or "Looking_FS":
                Rest();
                break;
            case Afraid when MovesLeft >= CalmingMoves:
                Rest();
                break;
            case Afraid when ++afraidCount >= RoundsOfFear:
                afraidCount = 0;
                Play("Af_D2_EB");
                break;
            case "Af_D2_EB":
                Play("Af_To_US");
                break;
            case "Af_To_US" when MovesLeft >= CalmingMoves:
                Rest();
                break;
            case "Af_To_US":
                afraidCount = 0;
                Play(Afraid, true);
                break;
            case Sad when ++afraidCount >= RoundsOfFear:
                afraidCount = 0;
                Play("Sad_Loop_EB");
                Queue(Sad);
                break;
            case "Sad_To_US":
                Play(Sad, true);
                break;
        }
    }

    private void Rest()
    {
        idleCount = 0;
        Play(Idle, true);
    }

    private void React(string animation)
    {
        Play(animation);
        if (MovesLeft >= CalmingMoves)
        {
            idleCount = 0;
            Queue(Idle);
            return;
        }

        afraidCount = 0;
        Queue("Af_D1", false);
        Queue(Afraid);
    }

    // ---- A player who waits ----

    public void TurnToPlayer()
    {
        if (isCheering)
            return;
        if (Playing.Contains(Idle))
            Play(Chance.Range(0, 2) == 0 ? "Idle_To_US" : "Looking_FS");
        else if (Playing.Contains("Sad_"))
        {
            afraidCount = 0;
            Play("Sad_To_US");
        }
        else
            return;
        WaitForPlayer(7);
    }

    private void OnTouch(Touch touch)
    {
        CancelCalls(nameof(TurnToPlayer));
        // "Idle_To_Hurray" is no rest: after a win she cheers for good.
        if (isCheering || (!Playing.Contains(Idle) && !Playing.Contains("Looking_FS")))
            return;
        Rest();
        WaitForPlayer(7);
    }

    private void OnRelease(Touch touch) => WaitForPlayer(5);

    private void WaitForPlayer(float atLeast)
    {
        CancelCalls(nameof(TurnToPlayer));
        CallLater(nameof(TurnToPlayer), Chance.Range(atLeast, atLeast + 3));
    }

    // ---- Coming and going ----

    protected override void OnCreate()
    {
        if (Instance == null)
            Instance = this;
        CharacterAnimation = Object.Get<CharacterAnimation>();
        if (CharacterAnimation != null)
            CharacterAnimation.Completed += OnAnimationCompleted;
    }

    protected override void OnEnable()
    {
        isCheering = false;
        SetHidden(false);
        Touches.Down += OnTouch;
        Touches.Up += OnRelease;
        OrientationDetector.OnOrientationChanged += OnOrientationChanged;
        formEnding = SuffixFor(OrientationDetector.Instance.CurrentOrientation);
        Rest();
        WaitForPlayer(5);
    }

    protected override void OnDisable()
    {
        isCheering = false;
        CancelCalls(nameof(TurnToPlayer));
        Touches.Down -= OnTouch;
        Touches.Up -= OnRelease;
        OrientationDetector.OnOrientationChanged -= OnOrientationChanged;
    }

    protected override void OnDestroy()
    {
        if (CharacterAnimation != null)
            CharacterAnimation.Completed -= OnAnimationCompleted;
    }

    // ---- Her animations may have a form for wide screens ----

    /// <summary>What plays goes on in the form of the new orientation, and so does what is queued.</summary>
    private void OnOrientationChanged(int orientation)
    {
        formEnding = SuffixFor(orientation);
        if (CharacterAnimation == null || CharacterAnimation.Current is not { } playing)
            return;
        var next = playing.Next;
        Play(PlainName(playing), playing.Loop);
        if (next is not null)
            Queue(PlainName(next), next.Loop);
    }

    private static string SuffixFor(int orientation) =>
        orientation == OrientationDetector.LandscapeLeft ? WideForm : "";

    private static string PlainName(TrackEntry entry) =>
        entry.Name.EndsWith(WideForm, StringComparison.Ordinal) ? entry.Name[..^WideForm.Length] : entry.Name;

    private string GetAnimationName(string name) =>
        formEnding.Length > 0 && CharacterAnimation!.Has(name + formEnding) ? name + formEnding : name;

    private void Play(string name, bool loop = false)
    {
        if (CharacterAnimation != null)
            CharacterAnimation.SetAnimation(GetAnimationName(name), loop);
    }

    private void Queue(string name, bool loop = true)
    {
        if (CharacterAnimation != null)
            CharacterAnimation.AddAnimation(GetAnimationName(name), loop);
    }
}
