// Where both the engine and the library have a word, the engine's is meant.
global using Camera = Saltwing.Engine.Camera;
global using Material = Saltwing.Engine.Material;
global using Mesh = Saltwing.Engine.Mesh;
global using Model = Saltwing.Engine.Model;
