using Newtonsoft.Json.Linq;

namespace Vexal.UI;

/// <summary>Which functions this distribution channel offers, whatever the hero's progress.</summary>
public partial class FuncSwitchModel : Model
{
    const int OnState = 1;

    readonly Dictionary<int, FuncSwithData> switchDataDict = [];

    public override void Init() => ParseFuncSwitchConfig();

    void ParseFuncSwitchConfig()
    {
        switchDataDict.Clear();
        foreach (var row in FuncSwitchConfig.GetValues()) switchDataDict[row.ID] = new(row);
    }

    /// <summary>Functions without a switch are on.</summary>
    public bool IsOpen(int id) => !switchDataDict.TryGetValue(id, out var data) || data.GetSwitchNum(VersionConfig.Get().appId) == OnState;

    /// <summary>A switch with its state for each channel.</summary>
    public class FuncSwithData
    {
        readonly Dictionary<string, int> switchDict = [];

        public int Id { get; }
        public FuncSwitchConfig switchConfig { get; }

        public FuncSwithData(FuncSwitchConfig row)
        {
            (Id, switchConfig) = (row.ID, row);
            if (RecordReading.TryParse(row.AppIdSwitch) is not JObject channels) return;
            foreach (var (channel, value) in channels) switchDict[channel] = Numbers.ReadOr<int>(value?.ToString());
        }

        public int GetSwitchNum(string appId) => switchDict.GetValueOrDefault(appId, OnState);
    }
}

/// <summary>Shows one of two objects, depending on whether this channel has the function.</summary>
[PublicApi] public class FuncSwitchBehaviour : Component
{
    [Kept] int switchId;
    [Kept] TreeObject? open, close;

    protected override void OnCreated()
    {
        bool on = FuncSwitchModel.Instance.IsOpen(switchId);
        open.IfAlive()?.Active = on;
        close.IfAlive()?.Active = !on;
    }
}
