/// <summary>The two servers a hero can be connected to at once.</summary>
public enum ServerType { Main = 1, CrossSever = 2 }
