namespace Groundwork;

/// <summary>Hides a class or member from scripts, because it gives access to files, programs, the network or loaded code.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct | AttributeTargets.Method | AttributeTargets.Constructor | AttributeTargets.Property | AttributeTargets.Field)]
public sealed class HiddenFromLuaAttribute : Attribute;

/// <summary>Allows scripts to read the fields of these objects, but not to change them.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ScriptsReadOnlyAttribute : Attribute;
