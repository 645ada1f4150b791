using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The window that tells the player the goals at the start of a level. It copies them from the head of the screen.
/// </summary>
public sealed class ObjectivesPanel : Component, IWindow
{
    /// <summary>Height of the board on its holder.</summary>
    public const float BoardHeight = -1.3f;

    public static ObjectivesPanel? Instance;

    /// <summary>
    /// Patterns for the rows of this window: child 0 is the picture, child 1 the number. Each stands in a container of
    /// its own, and only one of these containers is shown.
    /// </summary>
    public SceneObject? ObjectiveTemplate,
        ModeObjectivesTemplate,
        BossObjectivesTemplate;

    public SceneObject? BossImage,
        MessageText;

    BannerChange IWindow.BannerWhenClosed => BannerChange.Show;

    /// <summary>How many rows the window shows.</summary>
    private int copies;

    protected override void OnCreate()
    {
        if (Instance != null && Instance != this)
            Destroy(Object);
        else
            Instance = this;
    }

    protected override void OnEnable()
    {
        var screen = LevelScreen.Instance;
        if (Instance != this || screen == null || Board.Instance == null)
            return;
        copies = 0;
        if (screen.ObjectiveRoot != null)
            ShowObjectives(screen.ObjectiveRoot.Children.Where(row => row.ActiveSelf));
        if (screen.BossObjectiveContainer != null)
            ShowBossColours(screen.BossObjectiveContainer.Children.Count(row => row.ActiveSelf));
        if (copies == 0 && Board.Instance!.Goals.IsOpen(Objective.Score))
            ShowTargetScore();
    }

    /// <summary>
    /// Points to reach have no row at the head of the screen. They are told here if there is no other goal.
    /// </summary>
    private void ShowTargetScore()
    {
        ShowContainer(ObjectiveTemplate);
        Say("txtLevelObj2");
        var copy = Copy(ObjectiveTemplate!);
        copy.Children[0].Require<ImageView>().Sprite = "goal-points";
        copy.Children[1].Require<TextView>().Text = Board.Instance!.Score.Target.ToString(
            "##,#",
            CultureInfo.InvariantCulture
        );
    }

    private void ShowObjectives(IEnumerable<SceneObject> rows)
    {
        // Of several goals with a sentence, the one with the highest number decides: the big worm goes before the
        // cages.
        var sentence = Board
            .Instance!.Goals.Orders.OrderDescending()
            .Select(order => Order.Find(order)?.Sentence)
            .FirstOrDefault(one => one is not null)
            ?? "txtLevelObj2";
        foreach (var row in rows)
        {
            ShowContainer(ObjectiveTemplate);
            Say(sentence);
            var copy = Copy(ObjectiveTemplate!);
            copy.Children[0].Require<ImageView>().Sprite = row.Require(ObjectiveRow.Icon).Require<ImageView>().Sprite;
            copy.Children[1].Require<TextView>().Text = row.Require(ObjectiveRow.Count).Require<TextView>().Text;
        }
    }

    /// <summary>Shows the boss, and the sweets whose colours hurt him.</summary>
    /// <param name="shown">How many of these sweets stand at the head of the screen.</param>
    private void ShowBossColours(int shown)
    {
        if (shown == 0)
            return;
        if (BossImage != null)
            BossImage.SetActive(true);
        Say("txtLevelObj1");
        if (MessageText != null)
            MessageText.AnchoredPosition = new Vector2(0, -90);
        ShowContainer(BossObjectivesTemplate);
        var board = Board.Instance!;
        foreach (var colour in board.Boss.Colours.Take(shown))
        {
            var copy = Copy(BossObjectivesTemplate!);
            var isThemed =
                UserProfile.PlayedEventName == UserProfile.CurrentSeason
                && colour.ToString(CultureInfo.InvariantCulture) == board.ThemedColour;
            copy.Children[0].Require<ImageView>().Sprite = SpriteLoader.FindSprite(
                "Game-Objectives",
                PieceNames.SweetName(colour) + (isThemed ? "_T" : "")
            ) ?? "";
        }
    }

    private void ShowContainer(SceneObject? template)
    {
        foreach (var one in (SceneObject?[])[ObjectiveTemplate, ModeObjectivesTemplate, BossObjectivesTemplate])
            if (one != null && one.Parent != null)
                one.Parent.SetActive(one == template);
    }

    private SceneObject Copy(SceneObject template)
    {
        var copy = template.Copy(template.Parent, active: true);
        copy.Name = "Objective_Template" + (++copies).ToString(CultureInfo.InvariantCulture);
        copy.LocalScale = Vector3.One;
        return copy;
    }

    private void Say(string id)
    {
        if (MessageText != null)
            MessageText.Require<TextView>().SetTextById(id);
    }
}
