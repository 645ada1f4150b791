using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Begins to load the maker's other games, once the player has agreed to the terms. In the main scene.
/// </summary>
public sealed class OtherGamesStart : Component
{
    protected override void OnStart() => OtherGamesController.Instance.StartLoading();
}
