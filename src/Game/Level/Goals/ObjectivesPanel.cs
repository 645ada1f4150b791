using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The window that tells the player the goals at the start of a level. It copies them from the head of the screen.
/// </summary>
public sealed class ObjectivesPanel : Component, IWindow
{
    /// <summary>Ids of texts: what the player has to do in most levels, and how to beat a boss.</summary>
    private const string UsualSentence = "txtLevelObj2",
        BossSentence = "txtLevelObj1";

    /// <summary>Beside the picture of the boss there is less room for the text.</summary>
    private static readonly Vector2 BossMessagePlace = new(0, -90);

    public static ObjectivesPanel? Instance;

    /// <summary>
    /// Patterns for the rows of this window: child 0 is the picture, child 1 the number. Each stands in a container of
    /// its own, and only one of these containers is shown. That of ModeObjectivesTemplate never is in this edition.
    /// </summary>
    public SceneObject? ObjectiveTemplate,
        ModeObjectivesTemplate,
        BossObjectivesTemplate;

    public SceneObject? BossImage,
        MessageText;

    BannerChange IWindow.BannerWhenClosed => BannerChange.Show;

    private int rowCount;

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
        rowCount = 0;
        ShowObjectives(ShownRows(screen.ObjectiveRoot), board);
        ShowBossColours(ShownRows(screen.BossObjectiveContainer).Length, board);
        if (rowCount == 0 && board.Goals.IsOpen(Objective.Score))
            ShowTargetScore(board);
    }

    private static SceneObject[] ShownRows(SceneObject? panel) =>
        panel == null ? [] : [.. panel.Children.Where(row => row.ActiveSelf)];

    /// <param name="rows">The goals at the head of the screen.</param>
    private void ShowObjectives(SceneObject[] rows, Board board)
    {
        if (rows.Length == 0)
            return;
        ShowContainerOf(ObjectiveTemplate);
        ShowMessage(FindSentence(board) ?? UsualSentence);
        foreach (var row in rows)
        {
            var picture = row.Require(ObjectiveRow.Icon).Require<ImageView>().Sprite;
            var count = row.Require(ObjectiveRow.Count).Require<TextView>().Text;
            AddRow(ObjectiveTemplate, picture, count);
        }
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
    /// <param name="count">How many of these sweets stand at the head of the screen.</param>
    private void ShowBossColours(int count, Board board)
    {
        if (count == 0)
            return;
        if (BossImage != null)
            BossImage.SetActive(true);
        ShowContainerOf(BossObjectivesTemplate);
        ShowMessage(BossSentence);
        if (MessageText != null)
            MessageText.AnchoredPosition = BossMessagePlace;
        foreach (var colour in board.Boss.Colours.Take(count))
            AddRow(BossObjectivesTemplate, PictureOfColour(colour, board));
    }

    private static string PictureOfColour(int colour, Board board)
    {
        var isThemed = UserProfile.PlayedEventName == Seasons.Current && colour == board.SeasonSweets.ThemedColour;
        var name = PieceNames.SweetName(colour) + (isThemed ? "_T" : "");
        return PictureFolder.FindSprite(OrderIcons.IconSheet, name) ?? "";
    }

    /// <summary>
    /// Points to reach have no row at the head of the screen. They are told here if there is no other goal.
    /// </summary>
    private void ShowTargetScore(Board board)
    {
        ShowContainerOf(ObjectiveTemplate);
        ShowMessage(UsualSentence);
        AddRow(ObjectiveTemplate, GoalIcons.Points, board.Score.Target.ToString("##,#", CultureInfo.InvariantCulture));
    }

    private void ShowContainerOf(SceneObject? template)
    {
        foreach (var one in (SceneObject?[])[ObjectiveTemplate, ModeObjectivesTemplate, BossObjectivesTemplate])
            if (one != null && one.Parent != null)
                one.Parent.SetActive(one == template);
    }

    /// <param name="count">Null for rows that have only a picture.</param>
    private void AddRow(SceneObject? template, string picture, string? count = null)
    {
        if (template == null)
            return;
        rowCount++;
        var row = template.Copy(template.Parent, active: true);
        row.Name = "Objective_Template" + rowCount.ToString(CultureInfo.InvariantCulture);
        row.LocalScale = Vector3.One;
        row.Children[0].Require<ImageView>().Sprite = picture;
        if (count is not null)
            row.Children[1].Require<TextView>().Text = count;
    }

    private void ShowMessage(string textId)
    {
        if (MessageText != null)
            MessageText.Require<TextView>().SetTextById(textId);
    }
}
