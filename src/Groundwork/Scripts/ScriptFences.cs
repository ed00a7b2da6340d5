namespace Groundwork;

/// <summary>Scripts do not see this class or member: it leads to files, programs, the network or what is loaded.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct | AttributeTargets.Method | AttributeTargets.Constructor | AttributeTargets.Property | AttributeTargets.Field)]
public sealed class NoScriptsAttribute : Attribute;

/// <summary>Scripts read the fields of these objects and never write them.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ScriptsReadOnlyAttribute : Attribute;
