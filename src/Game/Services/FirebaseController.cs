using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Holds the values that can be tuned from outside, and the hosted services around them.</summary>
public sealed class FirebaseController : Singleton<FirebaseController>
{
    public RemoteConfig remoteConfig = null!;

    protected override void OnCreate()
    {
        base.OnCreate();
        remoteConfig = Object.GetOrAdd<RemoteConfig>();
    }
}

/// <summary>Tunable values. These are the built-in ones; what a server says goes over them.</summary>
public sealed class RemoteConfig : Component
{
    public int power_combo_available = 1;
    public int power_combo_per_session = 5;
    public int power_combo_cap_level = 6;
}
