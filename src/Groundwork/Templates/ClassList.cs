using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;

namespace Groundwork;

/// <summary>
/// The classes of an assembly, found in its metadata. Assembly.GetTypes would load all of them, which delays the start by a tenth of a second.
/// </summary>
sealed unsafe class ClassList
{
    const byte GenericInstance = 0x15;

    readonly Assembly assembly;
    readonly MetadataReader metadata;

    /// <summary>The classes by name. Nested classes are called "Outer.Inner". Generic ones are left out, because no name can refer to them.</summary>
    internal IReadOnlyDictionary<string, TypeDefinitionHandle> Names { get; }

    internal ClassList(Assembly assembly)
    {
        this.assembly = assembly;
        if (!assembly.TryGetRawMetadata(out var start, out int length)) throw new NotSupportedException($"{assembly} has no metadata");
        metadata = new(start, length);
        var names = new Dictionary<string, TypeDefinitionHandle>(metadata.TypeDefinitions.Count, StringComparer.Ordinal);
        foreach (var handle in metadata.TypeDefinitions)
            if (metadata.GetTypeDefinition(handle) is var type && type.GetGenericParameters().Count == 0 && GetName(type) is var name
                && !name.Contains('<')) names[name] = handle;
        Names = names;
    }

    string GetName(TypeDefinition type)
    {
        var name = metadata.GetString(type.Name);
        return type.GetDeclaringType() is { IsNil: false } outer ? $"{GetName(metadata.GetTypeDefinition(outer))}.{name}" : name;
    }

    internal Type Load(EntityHandle type) => assembly.ManifestModule.ResolveType(MetadataTokens.GetToken(type));

    /// <summary>Includes classes that are visible in one file only, which have no usable name.</summary>
    internal IEnumerable<Type> FindSubclasses(Type parent)
    {
        var known = new Dictionary<EntityHandle, bool>();
        return from type in metadata.TypeDefinitions
               where HasBase(type, parent, known) && metadata.GetTypeDefinition(type).GetGenericParameters().Count == 0
               select Load(type);
    }

    bool HasBase(TypeDefinitionHandle type, Type parent, Dictionary<EntityHandle, bool> known) =>
        metadata.GetTypeDefinition(type).BaseType is { IsNil: false } above && Is(above, parent, known);

    /// <summary>True if the type is the parent or one of its subclasses. Only types of other assemblies are loaded to find out.</summary>
    bool Is(EntityHandle type, Type parent, Dictionary<EntityHandle, bool> known) =>
        known.TryGetValue(type, out bool result) ? result : known[type] = type.Kind switch
        {
            HandleKind.TypeDefinition => parent.Assembly == assembly && parent.MetadataToken == MetadataTokens.GetToken(type)
                || HasBase((TypeDefinitionHandle)type, parent, known),
            HandleKind.TypeSpecification => GetGenericClass((TypeSpecificationHandle)type) is { IsNil: false } generic && Is(generic, parent, known),
            _ => parent.IsAssignableFrom(Load(type)),
        };

    /// <summary>The class of a constructed type: List&lt;&gt; for List&lt;int&gt;.</summary>
    EntityHandle GetGenericClass(TypeSpecificationHandle type)
    {
        var signature = metadata.GetBlobReader(metadata.GetTypeSpecification(type).Signature);
        if (signature.ReadByte() != GenericInstance) return default;
        signature.ReadByte();  // class or struct
        return signature.ReadTypeHandle();
    }
}
