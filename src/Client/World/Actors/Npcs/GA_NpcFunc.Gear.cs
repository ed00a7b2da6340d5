// What he wears and rides.
public partial class GA_NpcFunc
{
    void Wear(string? equips) { }
    void TakeOff() { }
}
