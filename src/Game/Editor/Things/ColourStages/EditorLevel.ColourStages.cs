namespace Pelloria.Game;

/// <summary>The stages of a level in the level editor, each with its own chances of the colours.</summary>
public sealed partial class EditorLevel
{
    public bool HasColourStages;
    public string StageCount = "0";

    /// <summary>The first of them belong to the level, as many as <see cref="StageCount"/> says.</summary>
    public readonly List<ColourStage> ColourStages = ListOf<ColourStage>(10);

    internal void MakeRoomForStages(int count)
    {
        while (ColourStages.Count < count)
            ColourStages.Add(new ColourStage());
    }
}
