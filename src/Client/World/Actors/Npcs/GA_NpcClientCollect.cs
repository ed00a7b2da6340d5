/// <summary>Something to gather that only this client knows.</summary>
public partial class GA_NpcClientCollect : GA_NpcClientFunc;
