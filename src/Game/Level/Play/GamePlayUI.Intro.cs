using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// How a level begins for the player. From the moment the screen is shown: 1.5 s the objectives open in the middle,
/// 3.25 s they close, 4.3 s the board slides in and its cells pop up, one diagonal after the other.
/// </summary>
public partial class GamePlayUI
{
    private const float InputPause = 4, OpenAfter = 1, CloseAfter = 2.75f, DropAfter = 1.76f;

    /// <summary>Home of the objective bar.</summary>
    public Vector3 ObjectiveRootX;

    public Vector3 originalPosition;

    public void ShowGameObjective()
    {
        Object.ShowPart("SafeArea/Top-Panel", true);
        showPlusOneBadge = GamePlay.instance != null && GamePlay.instance!.Goals.Orders.Any(order => order <= OrderId.Candy7);
        InputController.instance.DisableInputForDelay(InputPause);
        var source = Object.audioSource();
        if (source != null && AudioManager.SoundStatus) source.Play();
        CallLater(nameof(ObjectiveRootAnim), OpenAfter);
        CallLater(nameof(RemoveGameObjective), CloseAfter);
        StartRoutine(objContainerMoveDown());
    }

    public void ObjectiveRootAnim()
    {
        if (GamePlay.instance == null) return;
        Object.audio_playOneShot(GamePlaySounds.instance.levelGoals);
        var panel = StackManager.instance.SpawnUIScreen(ScreenNames.LevelObjective);
        if (panel != null && OrientationDetector.IsLandscape)
            panel.AnchoredPosition = default;
        if (ObjectiveBar != null) ObjectiveRootX = ObjectiveBar!.LocalPosition;
        if (TopPanel != null) TopPanel!.ShowPart("Main-Panel/Character-Panel", true);
        if (BossCharacter != null && BossCharacter.ActiveInTree)
        {
            BossCharacter.LocalScale = Vector3.Zero;
            BossCharacter.DoScale(Vector3.One, 0.3f).SetEase(Ease.OutBack);
        }

        BringBoardIn();
    }

    public IEnumerator<Wait> objContainerMoveDown()
    {
        yield return Wait.Seconds(DropAfter);
        Object.audio_playOneShot(GamePlaySounds.instance.objPopUpGoDown);
        // Some levels show their points or a boss in place of the bar.
        foreach (var goals in (SceneObject?[])[ObjectiveBar, txtTarget == null ? null : txtTarget.Object.Parent, BossCharacter, BossObjectiveContainer])
            if (goals != null) goals.DoPunchScale(new Vector3(0.15f, 0.15f, 0), 0.4f);
    }

    public void RemoveGameObjective()
    {
        // Whatever else has opened meanwhile must stay.
        if (StackManager.instance.PeekScreenName() == ScreenNames.LevelObjective) StackManager.instance.OnBackButtonPressed(true);
        HideSettingPanel();
        CallLater(nameof(ShowPanel), 0.1f);
        if (UserProfile.RunningEvent.Length == 0 && NativeReview_Manager.Instance.IsReviewRewardPopupAvailable(UserProfile.CurrentLevel)) StartRoutine(StartInGameRewards());
    }

    /// <summary>The objective bar is where the level's end finds it again.</summary>
    public void HideTopPanel()
    {
        if (ObjectiveBar != null && ObjectiveRootX != default) ObjectiveBar!.LocalPosition = ObjectiveRootX;
    }

    private SceneObject? ObjectiveBar => ObjectiveRoot == null ? null : ObjectiveRoot!.Parent;

    // ---- Called by the animations of the screen ----

    /// <summary>The colours that hurt the boss stay hidden until it has come.</summary>
    public void UmbrellaIntroAnim()
    {
        if (BossCharacter == null || !BossCharacter!.ActiveInTree) return;
        foreach (var row in ShownBossRows)
            foreach (var part in (string[])[ObjectiveRow.Icon, "img-count-bg", ObjectiveRow.Count]) row.ShowPart(part, false);
        CallLater(nameof(ShowBossObjects), 1);
    }

    public void ShowBossObjects() => Show(BossObjectiveContainer, true);

    public void OnAnimationComplete(SceneObject go)
    {
        originalPosition = Object.Position;
        CallLater(nameof(SetBoardPos), 0.7f);
    }

    public void SetBoardPos()
    {
        var board = GameProcess.instance == null ? null : GameProcess.instance!.gameBoard;
        if (board != null && !IsIntroLevel) board.LocalPosition = new Vector3(board.LocalPosition.X, LevelObjective.BoardHeight, 0);
    }

    public void MoleObjectiveAnimcall()
    {
        StopRoutine(nameof(MoleObjectiveAnim));
        StartRoutine(nameof(MoleObjectiveAnim));
    }

    /// <summary>The colours that hurt the boss pulse now and then, until the level is paused.</summary>
    public IEnumerator<Wait> MoleObjectiveAnim()
    {
        const float pulse = 0.9f, shown = 3.7f, pause = 7;
        // Boosts, a crown's powers and lessons come between the board and the first move.
        while (Pauses.Has(GameProcess.Opening)) yield return Wait.Frame;
        if (isGamePaused) yield break;
        yield return Wait.Seconds(0.5f);
        foreach (var row in ShownBossRows)
        {
            row.DoScale(new Vector3(1.3f, 1.3f, 1), pulse).SetEase(Ease.Linear).SetLoops(-1, LoopKind.PingPong).SetUpdate(true);
            var shine = ParticleSpawner.ParticlePool.Spawn("mole_object-shine", position: row.Position);
            if (shine != null) shine.LocalPosition = shine.LocalPosition with { Z = -9 };
        }

        yield return Wait.Seconds(shown);
        foreach (var row in ShownBossRows) Calm(row);
        yield return Wait.Seconds(pause);
        StartRoutine(nameof(MoleObjectiveAnim));
    }

    private SceneObject[] ShownBossRows =>
        BossObjectiveContainer == null ? [] : [.. BossObjectiveContainer!.Children.Where(row => row.ActiveSelf)];
}
