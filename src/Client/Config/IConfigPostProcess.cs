/// <summary>For tables that build their own indexes. All their rows are parsed when the file is loaded, not on first use.</summary>
public interface IConfigPostProcess
{
    /// <summary>Called once for each row, on the loading thread. It may only touch this row and the static indexes of its class.</summary>
    void OnConfigParseCompleted();
}
