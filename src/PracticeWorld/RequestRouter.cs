using System.Buffers.Binary;
using System.Linq.Expressions;
using System.Reflection;

namespace PracticeWorld;

/// <summary>
/// Finds the features that answer a request. A request is identified by its wrapper and its command together. An Answer method that a feature
/// inherits must be protected, because private methods of a base class are not found.
/// </summary>
sealed class RequestRouter
{
    const ushort MapWrapper = 0x03FE, GameWrapper = 0x1801;

    /// <summary>One Answer method of a feature. Its call is compiled when it is first used, because most requests are never sent.</summary>
    sealed class RequestHandler(Feature feature, MethodInfo method, Type senderType, Type recordType)
    {
        Action<Session?, Hero?, GameNetPackBasic>? call;

        public GameNetPackBasic CreateRecord() => RecordClass.Get(recordType).CreateRecord();

        /// <summary>Does nothing if the method needs a hero in the world and there is none.</summary>
        public void Call(Session? session, Hero? hero, GameNetPackBasic request) =>
            (call ??= CompileCall(feature, method, senderType, recordType))(session, hero, request);
    }

    readonly Dictionary<(ushort Wrapper, ushort Command), List<RequestHandler>> handlers = [];

    public RequestRouter(IEnumerable<Feature> features)
    {
        foreach (var feature in features)
            foreach (var method in feature.GetType().GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)
                .Where(method => method.Name == "Answer"))
                Add(feature, method);
    }

    void Add(Feature feature, MethodInfo method)
    {
        var parameterTypes = method.GetParameters().Select(parameter => parameter.ParameterType).ToArray();
        if (parameterTypes is not [var senderType, var recordType] || !recordType.IsSubclassOf(typeof(GameNetPackBasic))
            || senderType != typeof(Session) && senderType != typeof(Hero))
            throw new InvalidOperationException($"{feature.GetType().Name}.Answer takes a Session or a Hero, and the record of a request");

        var key = RecordClass.ReadCommands(recordType);
        if (!handlers.TryGetValue(key, out var list)) handlers[key] = list = [];
        list.Add(new(feature, method, senderType, recordType));
    }

    static Action<Session?, Hero?, GameNetPackBasic> CompileCall(Feature feature, MethodInfo method, Type senderType, Type recordType)
    {
        var (session, hero) = (Expression.Parameter(typeof(Session)), Expression.Parameter(typeof(Hero)));
        var record = Expression.Parameter(typeof(GameNetPackBasic));
        var call = Expression.Lambda<Action<Session?, Hero?, GameNetPackBasic>>(
            Expression.Call(Expression.Constant(feature), method, senderType == typeof(Session) ? session : hero,
            Expression.Convert(record, recordType)),
            session, hero, record).Compile();
        return senderType == typeof(Session)
            ? (client, _, request) => { if (client is not null) call(client, null, request); }
            : (_, sender, request) => { if (sender is { IsInWorld: true }) call(null, sender, request); };
    }

    /// <summary>Handles a request as if the hero's client had sent it.</summary>
    internal void Answer(Hero hero, GameNetPackBasic request)
    {
        var record = RecordClass.Get(request.GetType());
        foreach (var handler in handlers.GetValueOrDefault((record.Wrapper, record.Command)) ?? []) handler.Call(null, hero, request);
    }

    public void Answer(Session session, byte[] payload)
    {
        if (payload.Length < 2) return;
        ushort wrapper = 0, command = BinaryPrimitives.ReadUInt16BigEndian(payload);
        if (command is MapWrapper or GameWrapper && payload.Length >= 6)
        {
            wrapper = command;
            payload = payload[4..];
            command = BinaryPrimitives.ReadUInt16BigEndian(payload);
        }
        if (!handlers.TryGetValue((wrapper, command), out var list)) return;
        foreach (var handler in list)
        {
            var request = handler.CreateRecord();
            request.ReadFromBytes(payload);
            request.socketType = session.Server;
            handler.Call(session, session.Hero, request);
        }
    }
}
