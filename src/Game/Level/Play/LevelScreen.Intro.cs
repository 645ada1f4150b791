using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// How a level begins for the player. From the moment the screen is shown: 1.5 s the objectives open in the middle,
/// 3.25 s they close, 4.3 s the board slides in and its cells pop up, one diagonal after the other.
/// </summary>
public partial class LevelScreen
{
    private const float InputPause = 4, OpenAfter = 1, CloseAfter = 2.75f, DropAfter = 1.76f;

    /// <summary>Home of the objective bar.</summary>
    private Vector3 objectiveBarHome;

    public void AnnounceObjectives()
    {
        Object.ShowPart("SafeArea/Top-Panel", true);
        InputController.Instance.DisableInputFor(InputPause);
        var source = Object.GetSoundSource();
        if (source != null && AudioManager.IsSoundOn) source.Play();
        CallLater(nameof(OpenObjectives), OpenAfter);
        CallLater(nameof(CloseObjectives), CloseAfter);
        StartRoutine(BounceObjectives());
    }

    public void OpenObjectives()
    {
        if (Board.Instance == null) return;
        Object.PlaySound(BoardClips.Instance.LevelGoals);
        var panel = ScreenStack.Instance.OpenScreen(ScreenNames.ObjectivesPanel);
        if (panel != null && OrientationDetector.IsLandscape)
            panel.AnchoredPosition = default;
        if (ObjectiveBar != null) objectiveBarHome = ObjectiveBar!.LocalPosition;
        if (TopPanel != null) TopPanel!.ShowPart("Main-Panel/Character-Panel", true);
        if (BossCharacter != null && BossCharacter.ActiveInTree)
        {
            BossCharacter.LocalScale = Vector3.Zero;
            BossCharacter.DoScale(Vector3.One, 0.3f).SetEase(Ease.OutBack);
        }

        BringBoardIn();
    }

    public IEnumerator<Wait> BounceObjectives()
    {
        yield return Wait.Seconds(DropAfter);
        Object.PlaySound(BoardClips.Instance.GoalsGoDown);
        // Some levels show their points or a boss in place of the bar.
        foreach (var goals in (SceneObject?[])[ObjectiveBar, TargetText == null ? null : TargetText.Object.Parent, BossCharacter, BossObjectiveContainer])
            if (goals != null) goals.DoPunchScale(new Vector3(0.15f, 0.15f, 0), 0.4f);
    }

    public void CloseObjectives()
    {
        // Whatever else has opened meanwhile must stay.
        if (ScreenStack.Instance.PeekScreenName() == ScreenNames.ObjectivesPanel) ScreenStack.Instance.OnBackButtonPressed(true);
        HideSettingsPanel();
        CallLater(nameof(ShowPanels), 0.1f);
        if (UserProfile.PlayedEventName.Length == 0 && StoreReviewManager.Instance.PrepareReviewIfDue(UserProfile.CurrentLevel)) StartRoutine(BringReviewReward());
    }

    /// <summary>The objective bar is where the level's end finds it again.</summary>
    public void ResetObjectiveBar()
    {
        if (ObjectiveBar != null && objectiveBarHome != default) ObjectiveBar!.LocalPosition = objectiveBarHome;
    }

    private SceneObject? ObjectiveBar => ObjectiveRoot == null ? null : ObjectiveRoot!.Parent;

    // ---- Called by the animations of the screen ----

    /// <summary>The colours that hurt the boss stay hidden until it has come.</summary>
    public void HideBossColours()
    {
        if (BossCharacter == null || !BossCharacter!.ActiveInTree) return;
        foreach (var row in ShownBossRows)
            foreach (var part in (string[])[ObjectiveRow.Icon, "img-count-bg", ObjectiveRow.Count]) row.ShowPart(part, false);
        CallLater(nameof(ShowBossColours), 1);
    }

    public void ShowBossColours() => Show(BossObjectiveContainer, true);

    public void OnAnimationComplete() => CallLater(nameof(PlaceBoard), 0.7f);

    public void PlaceBoard()
    {
        var board = LevelController.Instance == null ? null : LevelController.Instance!.BoardRoot;
        if (board != null && !IsIntroLevel) board.LocalPosition = new Vector3(board.LocalPosition.X, ObjectivesPanel.BoardHeight, 0);
    }

    public void StartPulsingBossColours()
    {
        StopRoutine(nameof(PulseBossColours));
        StartRoutine(nameof(PulseBossColours));
    }

    /// <summary>The colours that hurt the boss pulse now and then, until the level is paused.</summary>
    public IEnumerator<Wait> PulseBossColours()
    {
        const float pulse = 0.9f, shown = 3.7f, pause = 7;
        // Boosts, a crown's powers and lessons come between the board and the first move.
        while (Pauses.Has(LevelController.Opening)) yield return Wait.Frame;
        if (IsGamePaused) yield break;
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
        StartRoutine(nameof(PulseBossColours));
    }

    private SceneObject[] ShownBossRows =>
        BossObjectiveContainer == null ? [] : [.. BossObjectiveContainer!.Children.Where(row => row.ActiveSelf)];
}
