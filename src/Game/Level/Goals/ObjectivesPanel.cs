using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The window that tells the player the goals at the start of a level, or how to beat its boss.</summary>
public sealed class ObjectivesPanel : Component, IWindow
{
    /// <summary>Ids of texts: what the player has to do in most levels, and how to beat a boss.</summary>
    private const string DefaultSentence = "txtLevelObj2",
        BossSentence = "txtLevelObj1";

    /// <summary>In a level with a boss the text stands lower.</summary>
    private static readonly Vector2 BossMessagePlace = new(0, -90);

    public static ObjectivesPanel? Instance { get; private set; }

    /// <summary>
    /// Patterns for a goal, with its picture and its number, and for a sweet whose colour hurts the boss. Each stands
    /// in a container of its own, of which one is shown.
    /// </summary>
    public SceneObject? ObjectiveTemplate,
        BossObjectivesTemplate;

    public SceneObject? BossImage,
        MessageText;

    BannerChange IWindow.BannerWhenClosed => BannerChange.Show;

    protected override void OnCreate()
    {
        if (Instance != null && Instance != this)
            Destroy(Object);
        else
            Instance = this;
    }

    protected override void OnEnable()
    {
        var (screen, board) = (LevelScreen.Instance, Board.Instance);
        if (Instance != this || screen == null || board == null)
            return;
        if (board.Boss.Colours.Count > 0)
        {
            ShowBoss(board);
            return;
        }

        // Points to reach have no row on the level's screen. They are told here if there is no other goal.
        var goals = ShownGoal.In(screen.ObjectiveRoot);
        if (goals.Count > 0)
            ShowGoals(goals, board);
        else if (board.Goals.IsOpen(Objective.Score))
            ShowTargetScore(board);
    }

    private void ShowGoals(List<ShownGoal> goals, Board board)
    {
        Open(ObjectiveTemplate, FindSentence(board) ?? DefaultSentence);
        foreach (var goal in goals)
            AddRow(ObjectiveTemplate, goal.Picture, goal.Count);
    }

    /// <summary>
    /// The text for a goal that has a sentence of its own. Of several such goals the one with the highest number
    /// decides: the big worm goes before the cages.
    /// </summary>
    private static string? FindSentence(Board board) =>
        board
            .Goals.Orders.OrderDescending()
            .Select(order => Order.Find(order)?.Sentence)
            .FirstOrDefault(sentence => sentence is not null);

    /// <summary>Shows the boss, and the sweets whose colours hurt him.</summary>
    private void ShowBoss(Board board)
    {
        BossImage.SetShown(true);
        Open(BossObjectivesTemplate, BossSentence);
        if (MessageText != null)
            MessageText.AnchoredPosition = BossMessagePlace;
        foreach (var colour in board.Boss.Colours)
            AddRow(BossObjectivesTemplate, PictureOfColour(colour, board));
    }

    private static string PictureOfColour(int colour, Board board)
    {
        var isThemed = UserProfile.PlayedEventName == Seasons.Current && colour == board.SeasonSweets.ThemedColour;
        var name = PieceNames.SweetName(colour) + (isThemed ? SeasonSweets.PictureEnding : "");
        return PictureFolder.FindSprite(OrderIcons.IconSheet, name) ?? "";
    }

    private void ShowTargetScore(Board board)
    {
        Open(ObjectiveTemplate, DefaultSentence);
        AddRow(ObjectiveTemplate, GoalIcons.Points, board.Score.Target.ToString("##,#", CultureInfo.InvariantCulture));
    }

    /// <summary>Shows the container of a pattern, and hides the other one.</summary>
    /// <param name="sentence">The id of the text above it.</param>
    private void Open(SceneObject? template, string sentence)
    {
        foreach (var one in (SceneObject?[])[ObjectiveTemplate, BossObjectivesTemplate])
            if (one != null)
                one.Parent.SetShown(one == template);
        if (MessageText != null)
            MessageText.Require<TextView>().SetTextById(sentence);
    }

    /// <param name="count">Null for rows that have only a picture.</param>
    private static void AddRow(SceneObject? template, string picture, string? count = null)
    {
        if (template == null)
            return;
        var row = template.Copy(template.Parent, active: true);
        row.LocalScale = Vector3.One;
        row.Require("Image").Require<ImageView>().Sprite = picture;
        if (count is not null)
            row.Require("Text").Require<TextView>().Text = count;
    }
}
