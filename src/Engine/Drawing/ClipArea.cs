namespace Pelloria.Engine;

/// <summary>Cuts off what lies outside the object's rectangle.</summary>
public sealed class ClipArea : Component { }
