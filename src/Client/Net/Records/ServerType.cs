/// <summary>A hero can be connected to both servers at the same time.</summary>
public enum ServerType { Main = 1, CrossSever = 2 }
