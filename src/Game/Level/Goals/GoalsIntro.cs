using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows the player what a level asks for, before its board comes in: the goals open in the middle of the screen, the
/// bar of goals bounces as if they had dropped onto it, and their window closes.
/// </summary>
internal sealed class GoalsIntro(LevelScreen screen)
{
    /// <summary>Seconds without input. They end while the last sweets of the board are still popping up.</summary>
    private const float InputPause = 4;

    internal IEnumerator<Wait> Play(float delay)
    {
        // Others go by these: LevelLaunch.LoadingTime, LevelScreen.LifeCycle.cs, LevelController.IntroTime,
        // BoardEntrance.SlideDelay, Board.OnEnable.
        const float untilGoalsOpen = 1,
            untilTheyDrop = 0.76f,
            untilTheyHaveLanded = 0.98f,
            untilPanelsCome = 0.1f;

        yield return Wait.Seconds(delay);
        screen.Object.ShowPart("SafeArea/Top-Panel", true);
        InputController.Instance.DisableInputFor(InputPause);
        PlayOpeningSound();

        yield return Wait.Seconds(untilGoalsOpen);
        if (Board.Instance != null)
            OpenGoals();

        yield return Wait.Seconds(untilTheyDrop);
        BounceBar();

        yield return Wait.Seconds(untilTheyHaveLanded);
        ScreenStack.Instance.Close(ScreenNames.ObjectivesPanel);
        screen.HidePauseButton();

        yield return Wait.Seconds(untilPanelsCome);
        screen.ShowPanelsAtStart();
    }

    private void PlayOpeningSound()
    {
        var source = screen.Object.GetSoundSource();
        if (source != null && AudioManager.IsSoundOn)
            source.Play();
    }

    private void OpenGoals()
    {
        screen.Object.PlaySound(BoardClips.Instance.LevelGoals);
        var panel = ScreenStack.Instance.OpenScreen(ScreenNames.ObjectivesPanel);
        if (panel != null && OrientationDetector.IsLandscape)
            panel.AnchoredPosition = default;
        ShowBoss();
        screen.BoardEntrance.Prepare();
    }

    private void ShowBoss()
    {
        const float growTime = 0.3f;
        if (screen.TopPanel != null)
            screen.TopPanel.ShowPart("Main-Panel/Character-Panel", true);
        var boss = screen.BossCharacter;
        if (boss == null || !boss.ActiveInTree)
            return;
        boss.LocalScale = Vector3.Zero;
        boss.DoScale(Vector3.One, growTime).SetEase(Ease.OutBack);
    }

    /// <summary>The bar of goals bounces, as if those in the middle of the screen had dropped onto it.</summary>
    private void BounceBar()
    {
        const float growth = 0.15f,
            time = 0.4f;
        screen.Object.PlaySound(BoardClips.Instance.GoalsGoDown);
        var bar = screen.ObjectiveRoot == null ? null : screen.ObjectiveRoot.Parent;
        // Some levels show the points to reach, or a boss, in place of the bar.
        var points = screen.TargetText == null ? null : screen.TargetText.Object.Parent;
        foreach (var part in (SceneObject?[])[bar, points, screen.BossCharacter, screen.BossObjectiveContainer])
            if (part != null)
                part.DoPunchScale(new Vector3(growth, growth, 0), time);
    }
}
