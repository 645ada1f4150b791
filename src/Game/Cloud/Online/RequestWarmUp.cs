using System.Reflection;
using System.Runtime.CompilerServices;

namespace Pelloria.Game;

/// <summary>
/// Has the <see cref="FirstRequestTypes"/> compiled while the program starts. Otherwise the game would stand still for
/// a moment when it first asks the cloud for something.
/// </summary>
public static class RequestWarmUp
{
    private const BindingFlags OwnMembers =
        BindingFlags.Instance
        | BindingFlags.Static
        | BindingFlags.Public
        | BindingFlags.NonPublic
        | BindingFlags.DeclaredOnly;

    /// <summary>Runs beside the start.</summary>
    public static Task Begin() =>
        Task.Run(() =>
        {
            foreach (var type in FirstRequestTypes.All)
            {
                Compile(type);
                // Routines and answers are types within it. Delegates and types with open parameters have no code that
                // could be compiled beforehand.
                foreach (var nested in type.GetNestedTypes(OwnMembers))
                    if (!nested.ContainsGenericParameters && !nested.IsSubclassOf(typeof(Delegate)))
                        Compile(nested);
            }

            // Reads the settings of the cloud, which are kept from then on.
            _ = CloudBuild.Cloud;
        });

    private static void Compile(Type type)
    {
        MethodBase[] methods = [.. type.GetConstructors(OwnMembers), .. type.GetMethods(OwnMembers)];
        foreach (var method in methods)
            if (!method.IsGenericMethod && !method.IsAbstract)
                RuntimeHelpers.PrepareMethod(method.MethodHandle);
    }
}
