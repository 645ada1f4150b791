using System.Xml;

namespace Pelloria.Game;

/// <summary>
/// Tells what the goals of the current level are, for the window that opens before it. Then there is no board yet, so
/// all comes from the document.
/// </summary>
public sealed class LevelPreview
{
    // What levels call birds.
    private const string BirdCells = "PrincessBlockX",
        AsksForBirds = "IsPrincessObj";

    private readonly LevelDocument document;
    private readonly List<bool> objectives;
    private readonly LevelContents contents;

    private LevelPreview(LevelDocument document)
    {
        this.document = document;
        objectives = document.GetBools("Objectives");
        contents = new LevelContents(document);
        Goals = [.. FindGoals()];
        // Points are only shown if there is no other goal.
        if (Goals.Count == 0 && HasObjective(Objective.Score) && !IsBossLevel)
            Goals.Add(new LevelGoal("", GoalIcons.Points, document.GetScores("TargetScore")[0]));
    }

    public List<LevelGoal> Goals { get; }

    public bool IsTimed => LevelClock.HasSeconds(document);

    public bool IsBossLevel => HasObjective(Objective.BossHealth);

    public bool HasThreeLayerStones => contents.HasThreeLayerStones;

    /// <summary>Reads the current level.</summary>
    /// <returns>Null if its document is missing or faulty. The player is told so when the level starts.</returns>
    public static LevelPreview? Read()
    {
        try
        {
            return LevelSource.ForCurrentLevel().Document is { Root: not null } found
                ? new LevelPreview(new LevelDocument(found))
                : null;
        }
        catch (Exception e) when (e is LevelException or XmlException)
        {
            return null;
        }
    }

    /// <summary>In the order in which the window shows them.</summary>
    private IEnumerable<LevelGoal> FindGoals()
    {
        if (HasObjective(Objective.Jelly))
            yield return new(ObjectiveRow.Jelly, GoalIcons.Jelly, CountJelly());
        if (HasObjective(Objective.Stone))
            yield return new(ObjectiveRow.Stone, GoalIcons.StonesOf(contents), CountStones());
        if (HasObjective(Objective.Orders))
            foreach (var order in Orders())
                yield return order;
        if (HasObjective(Objective.Ingredients))
            yield return new(ObjectiveRow.Ingredients, GoalIcons.Ingredients, document.GetInt("Ingredient"));
        if (HasObjective(Objective.Tray))
            yield return new(ObjectiveRow.Trays, GoalIcons.Trays, document.GetInt(GoalSetUp.TrayCount));
        if (HasObjective(Objective.Flowers))
            yield return new(ObjectiveRow.Flowers, GoalIcons.Flowers, document.GetInt(GoalSetUp.FlowerCount));
        if (HasObjective(Objective.Birds) && AreBirdsWanted)
            yield return new(ObjectiveRow.Birds, BirdShapes.IconFor(document), contents.CountEntries(BirdCells));
    }

    private int CountJelly() => contents.CountLayers(code => CellLook.Of(code).JellyCount);

    private int CountStones() => contents.CountLayers(code => CellLook.Of(code).Hits);

    /// <summary>
    /// A level can also have birds without asking for them. If it says nothing about that, it asks for them.
    /// </summary>
    private bool AreBirdsWanted => !document.Has(AsksForBirds) || document.GetBool(AsksForBirds);

    private IEnumerable<LevelGoal> Orders()
    {
        var orders = document.GetElement("Orders");
        var counts = orders.GetInts("Counts");
        foreach (var (place, id) in orders.GetInts("No").Index())
        {
            var count = counts.ElementAtOrDefault(place);
            // An order of 0 asks for all that the level has.
            if (count <= 0)
                count = Order.Find(id)?.CountPlaced?.Invoke(contents) ?? 0;
            yield return new(ObjectiveRow.OfOrder(id), IconOfOrder(id), count);
        }
    }

    private string IconOfOrder(int id) =>
        id switch
        {
            OrderId.Popsicle => PopsicleShapes.IconFor(document.GetInts("IceCreamShape", []).FirstOrDefault()),
            OrderId.Cone => ConePlaces.IconFor(document),
            _ => OrderIcons.FindPicture(id, contents),
        } ?? "";

    private bool HasObjective(int objective) => objective < objectives.Count && objectives[objective];
}
