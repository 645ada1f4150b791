using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Marks the dark picture that lies below all windows, for <see cref="Darkness"/>.</summary>
public sealed class DarknessSheet : Component
{
    protected override void OnEnable() => Stage.Current.Service<Darkness>().SetSheet(Object.Require<ImageView>());
}
