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
    /// <summary>The direct subclasses of a class, which may be of another assembly.</summary>
    readonly Dictionary<EntityHandle, List<TypeDefinitionHandle>> subclasses = [];

    /// <summary>The classes by name. Nested classes are called "Outer.Inner". Generic ones are left out, because no name can refer to them.</summary>
    internal IReadOnlyDictionary<string, TypeDefinitionHandle> Names { get; }

    internal ClassList(Assembly assembly)
    {
        this.assembly = assembly;
        if (!assembly.TryGetRawMetadata(out var start, out int length)) throw new NotSupportedException($"{assembly} has no metadata");
        metadata = new(start, length);
        var names = new Dictionary<string, TypeDefinitionHandle>(metadata.TypeDefinitions.Count, StringComparer.Ordinal);
        foreach (var handle in metadata.TypeDefinitions)
        {
            var type = metadata.GetTypeDefinition(handle);
            if (GetClass(type.BaseType) is { IsNil: false } parent)
                if (subclasses.TryGetValue(parent, out var same)) same.Add(handle); else subclasses[parent] = [handle];
            if (type.GetGenericParameters().Count == 0 && GetName(type) is var name && !name.Contains('<')) names[name] = handle;
        }
        Names = names;
    }

    string GetName(TypeDefinition type)
    {
        var name = metadata.GetString(type.Name);
        return type.GetDeclaringType() is { IsNil: false } outer ? $"{GetName(metadata.GetTypeDefinition(outer))}.{name}" : name;
    }

    internal Type Load(EntityHandle type) => assembly.ManifestModule.ResolveType(MetadataTokens.GetToken(type));

    /// <summary>Direct and indirect subclasses. Includes classes that are visible in one file only, which have no usable name.</summary>
    internal IEnumerable<Type> FindSubclasses(Type parent)
    {
        var found = new List<TypeDefinitionHandle>();
        foreach (var type in subclasses.Keys.Where(IsParentOrSubclass)) Add(type);
        return found.OrderBy(static type => MetadataTokens.GetToken(type)).Select(type => Load(type)).Where(static type => !type.IsGenericType);

        // Only types of other assemblies are loaded to find out.
        bool IsParentOrSubclass(EntityHandle type) => type.Kind == HandleKind.TypeDefinition
            ? parent.Assembly == assembly && parent.MetadataToken == MetadataTokens.GetToken(type) : parent.IsAssignableFrom(Load(type));

        void Add(EntityHandle type)
        {
            foreach (var one in subclasses.GetValueOrDefault(type) ?? [])
            {
                found.Add(one);
                Add(one);
            }
        }
    }

    /// <summary>The same type, or the class of a constructed one: List&lt;&gt; for List&lt;int&gt;.</summary>
    EntityHandle GetClass(EntityHandle type)
    {
        if (type.Kind != HandleKind.TypeSpecification) return type;
        var signature = metadata.GetBlobReader(metadata.GetTypeSpecification((TypeSpecificationHandle)type).Signature);
        if (signature.ReadByte() != GenericInstance) return default;
        signature.ReadByte();  // class or struct
        return signature.ReadTypeHandle();
    }
}
